import type { FeatureModule } from '../../../shell/services';
import { ExternalOAuth2IdpService } from './externalOAuth2IdpService';
import { RecaptchaService } from './recaptchaService';
import { RegistrationService } from './registrationService';
import { SocialSignOnService } from './socialSignOnService';

export const registrationModule: FeatureModule = {
  name: 'app.component.registration',
  services: {
    externalOAuth2IdpService: () => new ExternalOAuth2IdpService(),
    recaptchaService: () => new RecaptchaService(),
    registrationService: () => new RegistrationService(),
    socialSignOnService: (services) => new SocialSignOnService(services),
  },
};
