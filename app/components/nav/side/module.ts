/*
 * Registers `NavMenuCallbacksService` through a factory, so that importing the module creates no
 * instance.
 */
import type { FeatureModule } from '../../../shell/services';
import { NavMenuCallbacksService } from './navMenuCallbacksService';

export const sideNavModule: FeatureModule = {
  name: 'SideNavControllerModule',
  services: { navMenuCallbacksService: () => new NavMenuCallbacksService() },
};
