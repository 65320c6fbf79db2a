import type { FeatureModule } from '../../shell/services';
import { UtilService } from './utilService';

export const utilModule: FeatureModule = {
  name: 'app.shared.util',
  services: { utilService: (services) => new UtilService(services) },
  run: ({ utilService }) => utilService.start(),
};
