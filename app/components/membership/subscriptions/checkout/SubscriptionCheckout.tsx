/*
 * Maps the current route to one of the four steps and renders that step above a common footer
 * image. The steps share their data through `SubscriptionCheckoutService`, not through props from
 * here. This component doesn't check whether a step is valid; it goes by the route name alone.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import './SubscriptionCheckout.css';
import { getMembershipImage } from '../../layout/getMembershipImage';
import { texts } from '../texts';
import { SubscriptionCheckoutMarketing } from './SubscriptionCheckoutMarketing';
import { SubscriptionCheckoutSelect } from './SubscriptionCheckoutSelect';
import { SubscriptionCheckoutSuccess } from './SubscriptionCheckoutSuccess';
import { SubscriptionPayment } from './SubscriptionPayment';
import { getStateName, SUBSCRIPTION_STEPS } from './steps';

/** Checkout for retailer subscriptions, for the shopper or as a gift. */
export const SubscriptionCheckout = observer(function SubscriptionCheckout() {
  const { auth, config, getHistory, router } = useServices();
  // Re-renders on navigation: `router.globals` is not observable.
  void getHistory().location;
  // The name `main.subscriptions.payment` selects the payment step, for example, while plain
  // `main.subscriptions` matches no key and falls back to marketing.
  const { name } = router.globals.current;
  // Outside its own pages, shows the first step.
  const { key: step } = SUBSCRIPTION_STEPS.find(({ key }) => getStateName(key) === name) ?? SUBSCRIPTION_STEPS[0];
  // A visitor who isn't signed in has no known subscription, so the marketing step treats the plan
  // as purchasable.
  return (
    <div className="subscription-checkout">
      {step === 'marketing' && <SubscriptionCheckoutMarketing isPurchasable={!auth.user?.subscription} />}
      {step === 'select' && <SubscriptionCheckoutSelect />}
      {step === 'payment' && <SubscriptionPayment />}
      {step === 'success' && <SubscriptionCheckoutSuccess />}
      <img
        className="subscription-checkout-footer"
        src={getMembershipImage(config.subscriptions.footer.imageUrl)}
        alt={texts.subscriptions.footer.imageAltText}
      />
    </div>
  );
});
