/*
 * Registers the router state that PayPal redirects to and shows a waiting message there. Mounting
 * the page starts `placePayPalOrder`, which reads the payment from the URL and later navigates
 * away, so the page keeps no state and offers no controls.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useRunOnce } from '../../../../shared/hooks/effects';
import { LoadingDots } from '../../../../shared/kit/Loading';
import { useServices } from '../../../../shell/services';
import { checkoutPage } from '../../core/checkoutVisit';
import './PayPalPage.css';
import { PAYPAL_STATE } from '../../../cart/order/orderChoices';
import { texts } from '../texts';
import { placePayPalOrder } from './placePayPalOrder';

/** Return page for PayPal. */
const PayPalPage = observer(function PayPalPage() {
  const services = useServices();
  // The promise isn't awaited: its outcome reaches the shopper through dialogs and navigation, not
  // through this component.
  useRunOnce(() => void placePayPalOrder(services));
  return (
    <div className="paypal-waiting" role="status">
      <h1>{texts.waitingPayPal}</h1>
      <LoadingDots />
    </div>
  );
});

const payPalPages = (): ReactStateDeclaration[] => [
  { name: PAYPAL_STATE, data: { requireRegistered: true }, ...checkoutPage(PayPalPage) },
];

export default payPalPages;
