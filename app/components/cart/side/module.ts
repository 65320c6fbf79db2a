import type { FeatureModule } from '../../../shell/services';
import { OneCartService, SideCartService } from './oneCartService';

export const sideCartModule: FeatureModule = {
  name: 'app.component.sideCartModule',
  services: {
    oneCartService: () => new OneCartService(),
    sideCartService: () => new SideCartService(),
  },
};
