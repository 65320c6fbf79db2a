/*
 * Tells the shopper which order is being changed and offers the way out of that change. The order
 * comes in as a prop, while mode, timeslot and the state of the added lines are read from services
 * on render. Discarding goes through code that is loaded on the click, so the banner itself
 * doesn't import it.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import type { EditedOrder } from '../../../shared/records/cart';
import { loadActions } from '../../../shell/lazyLoading';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { hasOrderedLines } from '../../cart/flows/orderEditTab';
import { reservationScheduleToString } from '../core/reservationLabel';
import './OrderBanner.css';
import { texts } from './texts';

/** Shows number, shopping mode and timeslot of the edited order, and the button that discards the changes. */
export const OrderBanner = observer(function OrderBanner({ order }: { order: EditedOrder }) {
  const services = useServices();
  const { auth, cartService, lang, reservationService, shoppingContextService } = services;
  const { click } = useAnalyticsProps();
  const { reservation } = reservationService;
  const mode = shoppingContextService.getShoppingModeTitle();
  // Stays falsy without a reservation. The heading filters out falsy parts, so it then ends with
  // the mode and has no stray comma.
  const time = reservation && reservationScheduleToString(services, reservation);
  const number = lang.templateAsString(texts.modifyingOrderNumber, { orderId: String(order.id) });
  // A failed load or discard is swallowed here, and the banner stays as it is. The button's
  // loading state follows `cartService`, not this promise.
  const discard = () =>
    loadActions(services)
      .then(({ OrderEditMode }) => services.get(OrderEditMode).discardChanges())
      .catch(() => {});

  // An order that can't be modified loses its link and instructions but keeps the discard button.
  return (
    <aside className="order-banner" aria-label={number}>
      {order.can_modify ? (
        <div>
          <StateLink
            id="nav-main-account-orderhistory-order"
            to="main.account.orderHistory.order"
            params={{ id: order.id }}
          >
            <strong>{`${number}: ${[mode, time].filter(Boolean).join(', ')}`}</strong>
          </StateLink>
          <span>
            {hasOrderedLines(auth.getContext().isTemporaryModify)
              ? texts.modifyingOrderInstructions
              : texts.addingItemsElsewhere}
          </span>
        </div>
      ) : (
        <strong>{texts.orderCantBeModified}</strong>
      )}
      <Button
        id="nav-cart-cancel-order"
        variant="outline"
        size="small"
        loading={cartService.isCancellingOrderModification}
        {...click('nav order modify cancel button', 'click')}
        onClick={discard}
      >
        {texts.discardChanges}
      </Button>
    </aside>
  );
});
