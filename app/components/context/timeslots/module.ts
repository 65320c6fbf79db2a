import type { FeatureModule } from '../../../shell/services';
import { TimeslotService } from './timeslotService';

export const timeslotsModule: FeatureModule = {
  name: 'timeslotServicesModule',
  services: { timeslotService: () => new TimeslotService() },
};
