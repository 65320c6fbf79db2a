/*
 * Supplies the wording of the onboarding dialog by combining its own default texts with those of
 * the account forms.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../account/forms/texts';

export const texts = defineTexts(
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
  parentTexts,
);
