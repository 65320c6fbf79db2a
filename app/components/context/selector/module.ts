/*
 * Registers the shopping selector with the application: its service, the `/shopping-mode` address
 * that opens it, and the page for transferring a cart list. `shoppingSelectorModule` bundles the
 * three modules through `requires`.
 */
import { page } from '../../../shell/page';
import { fetchOnAction } from '../../../shell/parts';
import type { FeatureModule } from '../../../shell/services';
import { ShoppingSelectorService } from './shoppingSelectorService';

/** What follows a press in the selector. */
const loadNextSteps = () => Promise.all([import('./pickedMode'), import('../compare/compareCart')]);

const serviceModule: FeatureModule = {
  name: 'ShoppingSelectorServiceModule',
  services: { shoppingSelectorService: (services) => new ShoppingSelectorService(services) },
  run(services) {
    services.shoppingSelectorService.start();
    fetchOnAction(services, loadNextSteps);
  },
};

const componentModule: FeatureModule = {
  name: 'ShoppingSelectorComponentModule',
  // The selector opens only once the main page has been reached. If that navigation fails, it
  // stays closed.
  run({ router, shoppingSelectorService }) {
    router.urlService.rules.when('/shopping-mode', () => {
      router.stateService.go('main.home').then(
        () => void shoppingSelectorService.open('shoppingContext'),
        () => {},
      );
    });
  },
};

const cartListTransferModule: FeatureModule = {
  name: 'CartListTransferModule',
  states: ({ auth, config }) => [
    {
      name: 'cartListTransfer',
      url: '/cart_transfer?initialContext&updatedContext&redirect',
      // Sets the default mode if none is known. The callback returns nothing, so the transition
      // doesn't wait for `setIntent`, and a failure doesn't stop the page.
      onEnter: () => {
        if (!auth.getContext().intent) auth.setIntent(config.defaultShoppingContext).catch(() => {});
      },
      ...page(() => import('../../lists/saved/CartListTransferPage').then((module) => module.CartListTransferPage), {
        // These names must match the query parameters in `url`; `redirect` reaches the page as
        // `redirectUrl`.
        initialContext: (transition) => transition.params().initialContext,
        updatedContext: (transition) => transition.params().updatedContext,
        redirectUrl: (transition) => transition.params().redirect,
      }),
    },
  ],
};

export const shoppingSelectorModule: FeatureModule = {
  name: 'app.component.shoppingSelectorModule',
  requires: [serviceModule, componentModule, cartListTransferModule],
};
