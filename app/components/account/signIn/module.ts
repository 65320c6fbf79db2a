/*
 * Registers the sign-in features with the shell: their services, states and start-up work.
 * `registrationModule` is the one exported and pulls in the other two through `requires`. Large
 * parts sit behind dynamic imports, so that they load apart from this code.
 */
import { lateService } from '../../../shell/late';
import { latePages } from '../../../shell/latePages';
import type { FeatureModule } from '../../../shell/services';
import { entryAddresses } from './addresses';
import { answerCallbacks, callbackState } from './callback';
import { ExternalOAuth2IdpService } from './externalOAuth2IdpService';
import { forgetPassages } from './passages';
import { RegistrationService } from './registrationService';

const recaptchaServiceModule: FeatureModule = {
  name: 'recaptchaServiceModule',
  services: { recaptchaService: lateService(() => import('./recaptchaService').then((code) => code.RecaptchaService)) },
};

const socialSignOnModule: FeatureModule = {
  name: 'app.component.socialSignOnModule',
  services: {
    // Built directly from an imported class, unlike its neighbour, whose code is imported on
    // demand.
    externalOAuth2IdpService: (services) => new ExternalOAuth2IdpService(services),
    socialSignOnService: lateService(() => import('./socialSignOnService').then((code) => code.SocialSignOnService)),
  },
  states: () => [callbackState],
  run: answerCallbacks,
};

export const registrationModule: FeatureModule = {
  name: 'app.component.registration',
  requires: [recaptchaServiceModule, socialSignOnModule],
  services: { registrationService: (services) => new RegistrationService(services) },
  // Only the addresses are at hand from the start; the code of the pages follows by import.
  states: (services) =>
    latePages(services, entryAddresses, () => import('./entryPages').then((code) => code.entryPagesModule)),
  run(services) {
    // Attaches the listeners through which other parts ask for a sign-in.
    services.registrationService.start();
    forgetPassages(services);
  },
};
