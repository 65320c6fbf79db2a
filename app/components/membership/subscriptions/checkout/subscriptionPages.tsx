import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { pageView } from '../../../../shell/page';
import type { Services } from '../../../../shell/services';
import { texts as nav } from '../../../nav/texts';
import { SubscriptionCheckout } from './SubscriptionCheckout';
import { SUBSCRIPTION_STEPS, stateOf } from './steps';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/** The page stays while its steps change, and also when it is drawn anew for who has signed in. */
export default function subscriptionPages({ get, titleService }: Services): ReactStateDeclaration[] {
  const flow = get(SubscriptionCheckoutService);
  return [
    {
      name: 'main.subscriptions',
      redirectTo: stateOf('marketing'),
      onEnter: () => void titleService.setTitle(nav.subscriptions.headerButtonLabel),
      onExit(transition) {
        if (!transition.to().name?.startsWith('main.subscriptions.')) flow.clear();
        titleService.resetTitle();
      },
      ...pageView(SubscriptionCheckout),
    },
    { name: 'main.subscriptionsSlash', redirectTo: stateOf('marketing') },
    ...SUBSCRIPTION_STEPS.map(({ key, data }) => ({
      name: stateOf(key),
      data,
      redirectTo(transition: Transition) {
        if (transition.from().name === stateOf('success') && key !== 'success') flow.endPurchase();
        const shown = flow.lastValid(key);
        return shown === key ? undefined : stateOf(shown);
      },
    })),
  ];
}
