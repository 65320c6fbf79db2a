import type { FeatureModule } from '../../../shell/services';
import { MobileNavService, NavService } from './navService';

export const navModule: FeatureModule = {
  name: 'app.component.navModule',
  services: { navService: () => new NavService(), mobileNavService: () => new MobileNavService() },
};
