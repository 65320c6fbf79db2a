/*
 * Shows the terms for add-ons to a placed order and, if `canRequest` is true, a button that opens
 * the `orderAddOn` state with the whole order as its parameter. The headline is left out once the
 * order has additional lines.
 */
import { observer } from 'mobx-react-lite';
import type { Order } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { OrderButton } from './buttons';

/** Terms for products that are added to a placed order, and the button to add some. */
export const RequestAddOn = observer(function RequestAddOn({
  order,
  canRequest,
}: {
  order: Order;
  /**
   * Controls only the button. The terms are shown either way.
   */
  canRequest: boolean;
}) {
  const { router } = useServices();
  const { disclaimer, headline, requestAddOn } = texts.orderAddOn;
  return (
    <div className="order-add-on">
      <div>
        {!order.additional_order_items?.length && <strong>{headline}</strong>}
        <p>{disclaimer}</p>
      </div>
      {canRequest && (
        <OrderButton
          category="account order request add-on button"
          onClick={() => void router.stateService.go('orderAddOn', { order })}
        >
          {requestAddOn}
        </OrderButton>
      )}
    </div>
  );
});
