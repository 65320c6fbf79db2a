import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { ShoppingSelectorService } from './shoppingSelectorService';

export const shoppingSelectorModule: FeatureModule = {
  name: 'app.component.shoppingSelectorModule',
  services: { shoppingSelectorService: (services) => new ShoppingSelectorService(services) },
  states: ({ auth, config }) => [
    {
      name: 'cartListTransfer',
      url: '/cart_transfer?initialContext&updatedContext&redirect',
      onEnter: () => {
        if (!auth.getContext().intent) auth.setIntent(config.defaultShoppingContext).catch(() => {});
      },
      ...page(() => import('../../lists/saved/CartListTransferPage').then((module) => module.CartListTransferPage), {
        initialContext: (transition) => transition.params().initialContext,
        updatedContext: (transition) => transition.params().updatedContext,
        redirectUrl: (transition) => transition.params().redirect,
      }),
    },
  ],
  run({ router, shoppingSelectorService }) {
    shoppingSelectorService.start();
    router.urlService.rules.when('/shopping-mode', () => {
      router.stateService.go('main.home').then(
        () => void shoppingSelectorService.open('shoppingContext'),
        () => {},
      );
    });
  },
};
