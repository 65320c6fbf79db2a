import type { FeatureModule } from '../../../shell/services';
import { Header } from './Header';
import { MobileNavService, NavService } from './navService';

export const navModule: FeatureModule = {
  name: 'app.component.navModule',
  frameViews: { nav: Header },
  services: { navService: () => new NavService(), mobileNavService: () => new MobileNavService() },
};
