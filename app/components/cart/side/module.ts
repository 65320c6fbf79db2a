import type { FeatureModule } from '../../../shell/services';
import { OneCartService } from './oneCartService';

export const sideCartModule: FeatureModule = {
  name: 'app.component.sideCartModule',
  services: { oneCartService: () => new OneCartService() },
};
