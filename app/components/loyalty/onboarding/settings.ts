interface CallToAction {
  text: string;
  /** The state that it leads to. */
  uiState: string;
}

/** Words and pictures of the welcome. Each stands only where the retailer gives it; descriptions may hold markup. */
export interface OnboardingSettings {
  form: {
    bannerImageUrl: string;
    headerText?: string;
    /** Markup below the button that signs up. */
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
