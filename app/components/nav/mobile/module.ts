/*
 * Registers the menu and breadcrumb services.
 */
import type { FeatureModule } from '../../../shell/services';
import { MobileNavService } from './mobileNavService';
import { NavService } from './navService';

export const mobileNavModule: FeatureModule = {
  name: 'mobileNavServicesModule',
  services: {
    mobileNavService: (services) => new MobileNavService(services),
    navService: (services) => new NavService(services),
  },
  // Subscribes the menu to the event bus and the router; NavService has nothing to start.
  run: ({ mobileNavService }) => mobileNavService.start(),
};
