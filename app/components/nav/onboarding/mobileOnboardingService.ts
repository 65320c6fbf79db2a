declare module '../../../shell/services' {
  interface Services {
    mobileOnboardingService: MobileOnboardingService;
  }
}

/** The phone app's welcome. A browser shows none. */
export class MobileOnboardingService {
  async shouldShowOnboarding() {
    return false;
  }
  async openModal() {}
}
