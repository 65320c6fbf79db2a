import { builtInConfig } from '../../../shell/config/builtin/builtin';
import type { PageGroup } from '../../../shell/later';
import type { Services } from '../../../shell/services';

/** The pages on which the retailer's own plans are sold. They take cards on Vantiv's page. */
export function subscriptionPages({ configConstants }: Services): PageGroup[] {
  if (!configConstants.subscriptions.enabled || !builtInConfig.optionalComponents.includes('Vantiv')) return [];
  const addresses = [
    { name: 'main.subscriptions', url: '/subscriptions' },
    { name: 'main.subscriptionsSlash', url: '/subscriptions/' },
    ...['marketing', 'select', 'payment', 'success'].map((step) => ({
      name: `main.subscriptions.${step}`,
      url: `/${step}`,
    })),
  ];
  return [[addresses, () => import('./subscriptionPages')]];
}
