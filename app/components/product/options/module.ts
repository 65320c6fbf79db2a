import type { FeatureModule } from '../../../shell/services';
import * as configurableProductService from './configuration';

declare module '../../../shell/services' {
  interface Services {
    configurableProductService: typeof configurableProductService;
  }
}

export const configurableProductModule: FeatureModule = {
  name: 'ConfigurableProductServiceModule',
  services: { configurableProductService: () => configurableProductService },
};
