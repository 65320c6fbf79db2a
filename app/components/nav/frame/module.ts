/*
 * Registers Nav as the `nav` frame view and names the site, mobile, widget and side modules that
 * it requires.
 */
import type { FeatureModule } from '../../../shell/services';
import { siteModule } from '../../content/site/module';
import { navWidgetsModule } from '../menu/module';
import { mobileNavModule } from '../mobile/module';
import { sideNavModule } from '../side/module';
import { fetchNavigation, Nav } from './Nav';

export const navModule: FeatureModule = {
  name: 'app.component.navModule',
  requires: [siteModule, mobileNavModule, navWidgetsModule, sideNavModule],
  frameViews: { nav: Nav },
  run: fetchNavigation,
};
