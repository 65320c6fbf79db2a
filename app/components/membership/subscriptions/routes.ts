/*
 * Registers the addresses of the subscription checkout, or none if the feature is off or its
 * payment component isn't built in.
 */
import { builtInConfig } from '../../../shell/config/builtin/builtin';
import type { PageGroup } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { getStateName, SUBSCRIPTION_STEPS } from './checkout/steps';

/** Pages that sell retailer subscriptions. They require Vantiv for the payment. */
export function subscriptionRoutes({ configConstants }: Services): PageGroup[] {
  if (!configConstants.subscriptions.enabled || !builtInConfig.optionalComponents.includes('Vantiv')) return [];
  // These names must match the states declared by the imported module. A step's address continues
  // its parent's, as in `/subscriptions/select`.
  const addresses = [
    { name: 'main.subscriptions', url: '/subscriptions' },
    { name: 'main.subscriptionsSlash', url: '/subscriptions/' },
    ...SUBSCRIPTION_STEPS.map(({ key }) => ({ name: getStateName(key), url: `/${key}` })),
  ];
  return [[addresses, () => import('./checkout/subscriptionPages')]];
}
