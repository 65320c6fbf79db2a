import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';

const loadOnboarding = loadOnce(() => import('./onboarding'));

/** The phone app's welcome. A browser shows none, and fetches nothing of it. */
export class MobileOnboardingService {
  constructor(private readonly services: Services) {}

  async shouldShowOnboarding() {
    if (!this.services.mobileService.isMobileApp()) return false;
    return loadOnboarding().then(
      (code) => code.shouldShowOnboarding(this.services),
      () => false,
    );
  }

  /** Settles when the window has gone, however it went. */
  async openModal() {
    await (await loadOnboarding()).openOnboarding(this.services);
  }
}
