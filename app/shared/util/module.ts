import type { FeatureModule } from '../../shell/services';
import { UtilService } from './utilService';

export const utilModule: FeatureModule = {
  name: 'app.shared.util',
  services: { utilService: () => new UtilService() },
};
