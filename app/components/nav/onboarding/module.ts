/*
 * Registers the onboarding service as a feature module, through a factory rather than a ready
 * instance.
 */
import type { FeatureModule } from '../../../shell/services';
import { MobileOnboardingService } from './mobileOnboardingService';

export const mobileOnboardingModule: FeatureModule = {
  name: 'app.component.mobileOnboardingModule',
  services: { mobileOnboardingService: () => new MobileOnboardingService() },
};
