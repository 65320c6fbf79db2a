import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useServices } from '../../../../shell/services';
import './SubscriptionCheckout.css';
import { membershipImage } from '../../look/membershipImage';
import { texts } from '../texts';
import { SubscriptionCheckoutMarketing } from './SubscriptionCheckoutMarketing';
import { SubscriptionCheckoutSelect } from './SubscriptionCheckoutSelect';
import { SubscriptionCheckoutSuccess } from './SubscriptionCheckoutSuccess';
import { SubscriptionPayment } from './SubscriptionPayment';
import { stateOf } from './steps';

/** Sells the retailer's own plans, for the shopper himself or as a present. */
export const SubscriptionCheckout = observer(function SubscriptionCheckout() {
  const services = useServices();
  const { auth, config, getHistory, router } = services;
  const [isPurchasable] = useState(!auth.user?.subscription);
  // The page follows the address.
  void getHistory().location;
  const { name } = router.globals.current;
  return (
    <div className="subscription-checkout">
      {name === stateOf('marketing') && <SubscriptionCheckoutMarketing isPurchasable={isPurchasable} />}
      {name === stateOf('select') && (
        <SubscriptionCheckoutSelect showDateSelection={config.subscriptions.showDateSelection} />
      )}
      {name === stateOf('payment') && <SubscriptionPayment />}
      {name === stateOf('success') && <SubscriptionCheckoutSuccess />}
      <img
        className="subscription-checkout-footer"
        src={membershipImage(services, config.subscriptions.footer.imageUrl)}
        alt={texts.subscriptions.footer.imageAltText}
      />
    </div>
  );
});
