import type { FeatureModule } from '../../../shell/services';
import { PlacementsService } from './placementsService';

export const placementsModule: FeatureModule = {
  name: 'placementsServicesModule',
  services: { placementsService: () => new PlacementsService() },
};
