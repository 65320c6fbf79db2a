import type { FeatureModule } from '../../../shell/services';
import { EComLightService } from './eComLightService';
import { ToggleEComLightService } from './toggleEComLightService';

const toggleEComLightModule: FeatureModule = {
  name: 'toggleEComLightServicesModule',
  services: { toggleEComLightService: (services) => new ToggleEComLightService(services) },
  run: ({ toggleEComLightService }) => toggleEComLightService.start(),
};

export const lightModeModule: FeatureModule = {
  name: 'eComLightServiceModule',
  requires: [toggleEComLightModule],
  services: { eComLightService: (services) => new EComLightService(services) },
  run: ({ eComLightService }) => eComLightService.start(),
};
