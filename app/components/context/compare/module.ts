/*
 * Registers the cart comparison service and the `/cart_compare` page, whose component comes from a
 * dynamic import. Entering the page starts saving a default intent if the user has none, without
 * waiting for the result.
 */
import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { CompareCartService } from './compareCartService';

export const compareCartModule: FeatureModule = {
  name: 'app.component.compareCartModule',
  services: { compareCartService: (services) => new CompareCartService(services) },
  states: ({ auth, config }) => [
    {
      name: 'cartCompare',
      url: '/cart_compare?initialStoreId&updatedStoreId&session-token&redirect',
      onEnter: () => {
        if (!auth.getContext().intent) auth.setContext({ intent: config.defaultShoppingContext }).catch(() => {});
      },
      ...page(() => import('./CompareCartPage').then((module) => module.CompareCartPage), {
        // '312' becomes 312, while a missing, non-numeric or zero value becomes `undefined`.
        updatedStoreId: (transition) => Number(transition.params().updatedStoreId) || undefined,
        redirectUrl: (transition) => transition.params().redirect,
      }),
    },
  ],
};
