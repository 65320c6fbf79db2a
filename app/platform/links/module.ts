/*
 * Names the module and supplies a factory for each of its two services, handing every instance the
 * shared services object.
 */
import type { FeatureModule } from '../../shell/services';
import { UserOverridesService } from './userOverridesService';
import { UserOverridesV2Service } from './userOverridesV2Service';

export const linksModule: FeatureModule = {
  name: 'userOverridesServicesModule',
  services: {
    userOverridesService: (services) => new UserOverridesService(services),
    userOverridesV2Service: (services) => new UserOverridesV2Service(services),
  },
};
