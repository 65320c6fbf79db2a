/*
 * Takes the card from the Vantiv form and pays for the plan chosen in the previous step. The store
 * sends the purchase or gift request and exposes `isPaying`, while the error text is local. After
 * a successful payment, cart, gateway and user are brought up to date, and the flow moves to the
 * confirmation.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { LoadingDots } from '../../../../shared/kit/Loading';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { Notice } from '../../../account/Notice';
import { VantivPayment } from '../../../payment/gateways/vantiv/vantivPayment';
import { StoreSubscriptions } from '../storeSubscriptions';
import { texts } from '../texts';
import { formatPlan } from './formatTerm';
import { PaymentFormVantiv } from './PaymentFormVantiv';
import { SubscriptionCheckoutHeader } from './SubscriptionCheckoutHeader';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/** Third step: payment. */
export const SubscriptionPayment = observer(function SubscriptionPayment() {
  const { analytics, auth, cartService, get, router } = useServices();
  const [subscriptions, flow] = [get(StoreSubscriptions), get(SubscriptionCheckoutService)];
  const [error, setError] = useState('');
  const { isPaying } = subscriptions;
  const { selectedSubscription } = flow.data;

  async function pay(payment_instrument: PaymentInstrument) {
    // Captured before the request, because the flow's data is cleared when the shopper leaves the
    // pages. The confirmation then receives exactly what was paid for.
    const bought = flow.data;
    const { customMessage: message = '', date = '', email = '', path, selectedSubscription: plan } = bought;
    if (isPaying) return;
    const { criticalErrorMessage, defaultErrorMessage } = texts.subscriptions.payment;
    // Without a plan or path there is nothing to charge, so no request is sent.
    if (!plan || !path) return setError(criticalErrorMessage);
    const isGift = path === 'gifting';
    setError('');
    try {
      if (isGift) await subscriptions.giftSubscription(plan.id, { payment_instrument }, { email, message, date });
      else await subscriptions.buySubscription(plan.id, { payment_instrument });
    } catch {
      // Ends here, so a failed payment is neither logged as a purchase nor followed by the cleanup
      // below.
      return setError(defaultErrorMessage);
    }
    analytics.logSegmentEvent('subscription.purchase_subscription', {
      subscription_id: plan.id,
      subscription_name: plan.name,
      gift: isGift,
      path: 'dedicated',
      success: true,
    });
    // The payment has already succeeded, so a failure here is ignored and doesn't turn into a
    // payment error. The same goes for the user refresh below.
    cartService.removeSubscriptions().catch(() => {});
    get(VantivPayment).checkoutComplete();
    // Not awaited, so the confirmation doesn't wait for the refreshed user.
    auth.fetch().catch(() => {});
    // The shopper may have navigated away while the request was pending.
    if (router.globals.$current.includes['main.subscriptions']) flow.goTo('success', { ...bought, isPaid: true });
  }

  // While paying, the card form is hidden rather than unmounted, so its state survives a failed
  // attempt.
  return (
    <>
      <SubscriptionCheckoutHeader step="payment" path={flow.data.path} />
      {selectedSubscription && (
        <p>
          <strong>{formatPlan(selectedSubscription)}</strong>
        </p>
      )}
      <Notice type="error">{error}</Notice>
      {isPaying && <LoadingDots />}
      <div hidden={isPaying}>
        <PaymentFormVantiv onErrorClear={() => setError('')} onSubmitCard={(card) => void pay(card)} />
      </div>
    </>
  );
});
