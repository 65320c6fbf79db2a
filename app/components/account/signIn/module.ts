import type { FeatureModule } from '../../../shell/services';
import { RecaptchaService } from './recaptchaService';
import { RegistrationService } from './registrationService';

export const registrationModule: FeatureModule = {
  name: 'app.component.registration',
  services: {
    recaptchaService: () => new RecaptchaService(),
    registrationService: () => new RegistrationService(),
  },
};
