/*
 * Registers the cart's services with the shell in three feature modules. Most entries are
 * factories that get the shared services; the sort modal is a late service instead, whose code
 * comes by dynamic import. Running the first module starts the cart service.
 */
import { type Late, lateService } from '../../../shell/late';
import type { FeatureModule } from '../../../shell/services';
import { cartFlowsModule } from '../flows/module';
import { CartOverlayService } from './cartOverlayService';
import { CartService } from './cartService';
import { ShoppingListStore } from './shoppingListStore';
import { ShoppingListUtils } from './shoppingListUtils';
import { SideCartService } from './sideCartService';
import type { SideCartSortModalService } from './sideCartSortModalService';

/**
 * Merged into the shell's interface. The type-only import above keeps the service's code out of
 * this module.
 */
declare module '../../../shell/services' {
  interface Services {
    sideCartSortModalService: Late<SideCartSortModalService>;
  }
}

/**
 * Both loaders import the same code on demand, so it isn't part of this module's static imports.
 */
const loadInitialCart = () => import('./initialLists').then((code) => code.initialCart);
const loadInitialList = () => import('./initialLists').then((code) => code.initialList);

export const cartServiceModule: FeatureModule = {
  name: 'cartServiceModule',
  requires: [cartFlowsModule],
  services: {
    cartService: (services) => new CartService(services),
    // This store and the next are instances of one class that differ only in their API and initial
    // list.
    cartStoreService: (services) => new ShoppingListStore(services, services.cartApi, loadInitialCart),
    userListStoreService: (services) => new ShoppingListStore(services, services.defaultListApi, loadInitialList),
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
  services: {
    sideCartSortModalService: lateService(() =>
      import('./sideCartSortModalService').then((code) => code.SideCartSortModalService),
    ),
  },
};
