import type { FeatureModule } from '../../../shell/services';
import { StoresService } from './storesService';

export const storesModule: FeatureModule = {
  name: 'storeServicesModule',
  services: { storesService: (services) => new StoresService(services) },
  run: ({ storesService }) => storesService.start(),
};
