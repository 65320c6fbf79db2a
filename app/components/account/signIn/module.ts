import type { FeatureModule } from '../../../shell/services';
import { answerCallbacks, callbackState } from './callback';
import { entryStates } from './entryStates';
import { ExternalOAuth2IdpService } from './externalOAuth2IdpService';
import { forgetPassages } from './passages';
import { RecaptchaService } from './recaptchaService';
import { RegistrationService } from './registrationService';
import { SocialSignOnService } from './socialSignOnService';

export const registrationModule: FeatureModule = {
  name: 'app.component.registration',
  services: {
    externalOAuth2IdpService: (services) => new ExternalOAuth2IdpService(services),
    recaptchaService: (services) => new RecaptchaService(services),
    registrationService: (services) => new RegistrationService(services),
    socialSignOnService: (services) => new SocialSignOnService(services),
  },
  states: (services) => [callbackState, ...entryStates(services)],
  run(services) {
    services.registrationService.start();
    answerCallbacks(services);
    forgetPassages(services);
  },
};
