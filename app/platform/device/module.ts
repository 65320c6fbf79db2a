/*
 * Declares how `mobileService` is built, with a `run` step that merely reads it.
 */
import type { FeatureModule } from '../../shell/services';
import { MobileService } from './mobileService';

export const deviceModule: FeatureModule = {
  name: 'mobileServicesModule',
  services: { mobileService: (services) => new MobileService(services) },
  run: ({ mobileService }) => void mobileService,
};
