import type { FeatureModule } from '../shell/services';
import { DunmoreIdpService } from './dunmoreIdpService';

export const retailerModule: FeatureModule = {
  name: 'dunmore.components.additional',
  services: { dunmoreIdpService: (services) => new DunmoreIdpService(services) },
};
