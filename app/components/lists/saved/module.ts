/*
 * Registers a factory for each list service under the name by which other code finds it. Two of
 * them get the services, because they call others.
 */
import type { FeatureModule } from '../../../shell/services';
import { CartListTransferModalService, CartListTransferService, SavedLists, ShoppingListCache } from './list';

export const savedListsModule: FeatureModule = {
  name: 'ListServicesModule',
  services: {
    list: (services) => new SavedLists(services),
    shoppingListCache: () => new ShoppingListCache(),
    cartListTransferService: () => new CartListTransferService(),
    cartListTransferModalService: (services) => new CartListTransferModalService(services),
  },
};
