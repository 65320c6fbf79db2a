import type { FeatureModule } from '../../../shell/services';
import { cartFlowsModule } from '../flows/module';
import { CartOverlayService } from './cartOverlayService';
import { CartService } from './cartService';
import { initialCart, initialList } from './initialLists';
import { ShoppingListStore } from './shoppingListStore';
import { ShoppingListUtils } from './shoppingListUtils';
import { SideCartService } from './sideCartService';
import { SideCartSortModalService } from './sideCartSortModalService';

export const cartServiceModule: FeatureModule = {
  name: 'cartServiceModule',
  requires: [cartFlowsModule],
  services: {
    cartService: (services) => new CartService(services),
    cartStoreService: (services) => new ShoppingListStore(services, services.cartApi, initialCart),
    userListStoreService: (services) => new ShoppingListStore(services, services.defaultListApi, initialList),
    shoppingListUtils: (services) => new ShoppingListUtils(services),
    cartOverlayService: (services) => new CartOverlayService(services),
  },
  run: ({ cartService }) => cartService.start(),
};

export const sideCartServiceModule: FeatureModule = {
  name: 'sideCartServiceModule',
  services: { sideCartService: (services) => new SideCartService(services) },
};

export const sideCartSortModalModule: FeatureModule = {
  name: 'sideCartSortModalModule',
  services: { sideCartSortModalService: (services) => new SideCartSortModalService(services) },
};
