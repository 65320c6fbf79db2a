import type { FeatureModule } from '../../../shell/services';
import { ShoppingSelectorService } from './shoppingSelectorService';

export const shoppingSelectorModule: FeatureModule = {
  name: 'app.component.shoppingSelectorModule',
  services: { shoppingSelectorService: (services) => new ShoppingSelectorService(services) },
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
