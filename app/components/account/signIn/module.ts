import type { FeatureModule } from '../../../shell/services';
import { RegistrationService } from './registrationService';

export const registrationModule: FeatureModule = {
  name: 'app.component.registration',
  services: { registrationService: () => new RegistrationService() },
};
