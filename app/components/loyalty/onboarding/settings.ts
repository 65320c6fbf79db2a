interface CallToAction {
  text: string;
  /** Target state. */
  uiState: string;
}

/** Texts and images of the onboarding. Missing ones are left out; descriptions may contain markup. */
export interface OnboardingSettings {
  form: {
    bannerImageUrl: string;
    headerText?: string;
    /** Markup below the register button. */
    termsAndConditions: string;
  };
  intro?: {
    headerText?: string;
    heroImageUrl?: string;
    mobileHeroImageUrl?: string;
    descriptionText?: string;
    callToActionText?: string;
  };
  thankYou?: {
    cardImageUrl?: string;
    mobileCardImageUrl?: string;
    headerText?: string;
    description?: string;
    callToActionOne?: CallToAction;
    callToActionTwo?: CallToAction;
    appDownloadText?: string;
  };
  login?: { bannerImageUrl?: string; alt?: string };
  forgotPassword?: { bannerImageUrl?: string };
}
