import type { FeatureModule } from '../../../shell/services';
import { GigyaService } from './gigyaService';

export const gigyaModule: FeatureModule = {
  name: 'GigyaServiceModule',
  services: { gigyaService: () => new GigyaService() },
};
