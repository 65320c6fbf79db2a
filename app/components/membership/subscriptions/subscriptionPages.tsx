/*
 * Declares the checkout's router states: a parent with the page, an alias to the first step, and a
 * child per step. The checkout service decides which step may be shown, and the exit hooks tell it
 * when data has served its purpose.
 */
import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { page } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { texts as nav } from '../../nav/texts';
import { SubscriptionCheckout } from './SubscriptionCheckout';
import { SUBSCRIPTION_STEPS, stateOf } from './steps';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/** The page stays while its steps change, and also when it is drawn anew for who has signed in. */
export default function subscriptionPages({ get, titleService }: Services): ReactStateDeclaration[] {
  const flow = get(SubscriptionCheckoutService);
  const leadsTo = (transition: Transition, name: string) => transition.to().name?.startsWith(name);
  return [
    {
      name: 'main.subscriptions',
      redirectTo: stateOf('marketing'),
      onEnter: () => void titleService.setTitle(nav.subscriptions.headerButtonLabel),
      onExit(transition) {
        if (!leadsTo(transition, 'main.subscriptions.')) flow.clear();
        titleService.resetTitle();
      },
      ...page(SubscriptionCheckout),
    },
    { name: 'main.subscriptionsSlash', redirectTo: stateOf('marketing') },
    ...SUBSCRIPTION_STEPS.map(({ key, data }) => ({
      name: stateOf(key),
      data,
      // Returning `undefined` lets the transition continue; naming the same state again would
      // redirect it to itself.
      redirectTo() {
        const shown = flow.lastValid(key);
        return shown === key ? undefined : stateOf(shown);
      },
      onExit(transition: Transition) {
        // Entering the success step anew keeps the data it displays. The router exits children
        // first, so this runs before the parent's `clear`.
        if (key === 'success' && !leadsTo(transition, stateOf(key))) flow.endPurchase();
      },
    })),
  ];
}
