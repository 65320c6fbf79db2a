import type { FeatureModule } from '../../../shell/services';
import { EComLightService } from './eComLightService';

export const lightModeModule: FeatureModule = {
  name: 'eComLightServiceModule',
  services: { eComLightService: () => new EComLightService() },
};
