import type { FeatureModule } from '../../../shell/services';
import { ShoppingSelectorService } from './shoppingSelectorService';

export const shoppingSelectorModule: FeatureModule = {
  name: 'app.component.shoppingSelectorModule',
  services: { shoppingSelectorService: () => new ShoppingSelectorService() },
};
