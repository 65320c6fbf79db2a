/*
 * Builds the router states of the subscription checkout: a parent that holds the page, an alias
 * that redirects to the first step, and one child per step. Entering a step runs its redirect,
 * which asks the shared checkout service how far the collected data reaches.
 */
import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { pageView } from '../../../../shell/page';
import type { Services } from '../../../../shell/services';
import { texts as navTexts } from '../../../nav/texts';
import { SubscriptionCheckout } from './SubscriptionCheckout';
import { getStateName, SUBSCRIPTION_STEPS } from './steps';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/** One page for all steps: it stays mounted during step changes and when it is reloaded after a login. */
export default function subscriptionPages({ get, titleService }: Services): ReactStateDeclaration[] {
  const flow = get(SubscriptionCheckoutService);
  return [
    {
      name: 'main.subscriptions',
      redirectTo: getStateName('marketing'),
      onEnter: () => void titleService.setTitle(navTexts.subscriptions.headerButtonLabel),
      onExit(transition) {
        // The final dot limits the match to the steps. Any other target, even
        // `main.subscriptionsSlash`, discards the data.
        if (!transition.to().name?.startsWith('main.subscriptions.')) flow.clear();
        titleService.resetTitle();
      },
      ...pageView(SubscriptionCheckout),
    },
    { name: 'main.subscriptionsSlash', redirectTo: getStateName('marketing') },
    ...SUBSCRIPTION_STEPS.map(({ key, data }) => ({
      name: getStateName(key),
      data,
      redirectTo(transition: Transition) {
        // Must run before the validation, which then sees only `path` and can't offer the paid
        // step again.
        if (transition.from().name === getStateName('success') && key !== 'success') flow.endPurchase();
        const validStep = flow.getLastValidStep(key);
        return validStep === key ? undefined : getStateName(validStep);
      },
    })),
  ];
}
