import type { FeatureModule } from '../../../shell/services';
import { siteModule } from '../../content/site/module';
import { mobileNavModule } from '../mobile/module';
import { Nav } from './Nav';

export const navModule: FeatureModule = {
  name: 'app.component.navModule',
  requires: [siteModule, mobileNavModule],
  frameViews: { nav: Nav },
};
