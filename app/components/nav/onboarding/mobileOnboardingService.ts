/** The phone app's welcome. A browser shows none. */
export class MobileOnboardingService {
  async shouldShowOnboarding() {
    return false;
  }
  async openModal() {}
}
