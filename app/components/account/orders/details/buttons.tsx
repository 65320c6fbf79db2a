/*
 * Joins the kit button with click analytics and builds three order actions on it. The action
 * buttons take the fields of an `OrderView` as props. Only the edit button checks a rule itself;
 * the other two render wherever they are used, so their callers decide about visibility.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button, type ButtonProps } from '../../../../shared/kit/Button';
import { texts } from '../texts';
import type { OrderView } from './orderView';

interface OrderButtonProps extends ButtonProps {
  /** Analytics category of the click. */
  category: string;
}

/**
 * Button for an order action. `button` comes after the analytics props, because `ariaDisabled` replaces the click
 * handler.
 */
export function OrderButton({ category, onClick, ...button }: OrderButtonProps) {
  const { click } = useAnalyticsProps();
  // The outline variant is a default that a `variant` in `button` replaces. `onClick` is set last,
  // so neither spread can replace it.
  return <Button variant="outline" {...click(category, 'click')} {...button} onClick={onClick} />;
}

export const EditButton = observer(
  ({ rules, actions }: OrderView) =>
    rules.showEditButton && (
      <OrderButton category="account order modify order button" onClick={actions.modifyOrder}>
        {texts.orderHistoryView.editItems}
      </OrderButton>
    ),
);

export const ProgressButton = observer(({ openProgress }: OrderView) => (
  <OrderButton category="account order view order progress button" onClick={openProgress}>
    {texts.trellisco.viewOrderProgress}
  </OrderButton>
));

export const PickupButton = observer(({ openPickup }: OrderView) => (
  <OrderButton category="account order view pickup status button" onClick={openPickup}>
    {texts.trellisco.pickupDetails}
  </OrderButton>
));
