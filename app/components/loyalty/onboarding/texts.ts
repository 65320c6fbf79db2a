import { wording } from '../../../shell/wording';
import { texts as above } from '../../account/forms/texts';

export const texts = wording(
  {
    alreadyHaveAnAccount: 'Already have an account?',
    /** Markup. */
    createYourSecureAccount: '',
    aria: {
      appStore: 'App Store',
      loyaltyOnboardingBannerAlt: 'Loyalty Onboarding Form Banner',
      playStore: 'Play Store',
    },
  },
  above,
);
