import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  alreadyHaveAnAccount: 'Already have an account?',
  aria: {
    appStore: 'App Store',
    loyaltyOnboardingBannerAlt: 'Loyalty Onboarding Form Banner',
    playStore: 'Play Store',
  },
});
