import type { FeatureModule } from '../../../shell/services';
import { CompareCartService } from './compareCartService';

export const compareCartModule: FeatureModule = {
  name: 'app.component.compareCartModule',
  services: { compareCartService: (services) => new CompareCartService(services) },
};
