/*
 * Frames the confirmation of a placed order and picks the content that matches the configured
 * checkout, new or old. The confirmation data is computed once here and passed down, so the
 * content components must not call the hook themselves.
 */
import { observer } from 'mobx-react-lite';
import type { Order } from '../../../shared/records/order';
import { useServices } from '../../../shell/services';
import { TlExpressPostCheckout } from '../../membership/placements/TlExpressPostCheckout';
import '../core/checkoutBottom.css';
import './ConfirmationPage.css';
import { PlacedOrder } from './PlacedOrder';
import { SubmittedOrder } from './SubmittedOrder';
import { UnseenChangesNotice } from './UnseenChangesNotice';
import { useConfirmation } from './useConfirmation';

export interface ConfirmationProps {
  order: Order;
  confirmation: ReturnType<typeof useConfirmation>;
}

export const ConfirmationPage = observer(function ConfirmationPage({ order: placed }: { order: Order }) {
  const { config } = useServices();
  const confirmation = useConfirmation(placed);
  // From here on the order of the hook is used, not the one passed in, so all parts below show the
  // same one.
  const { order, subscriptionOffer } = confirmation;
  const Content = config.newCheckoutFlow.checkoutPage.enabled ? PlacedOrder : SubmittedOrder;
  return (
    <div className="checkout-confirmation">
      <UnseenChangesNotice orderId={order.id} />
      <Content {...{ order, confirmation }} />
      {subscriptionOffer && <TlExpressPostCheckout {...subscriptionOffer} />}
    </div>
  );
});
