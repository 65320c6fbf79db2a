import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';

const fetchCode = loadOnce(() => import('./onboarding'));

/** The phone app's welcome. A browser shows none, and fetches nothing of it. */
export class MobileOnboardingService {
  constructor(private readonly services: Services) {}

  async shouldShowOnboarding() {
    if (!this.services.mobileService.isMobileApp()) return false;
    return fetchCode().then(
      (code) => code.shouldShowOnboarding(this.services),
      () => false,
    );
  }

  /** Settles when the window has gone, however it went. */
  async openModal() {
    await (await fetchCode()).openOnboarding(this.services);
  }
}
