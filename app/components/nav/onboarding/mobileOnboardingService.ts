import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';

const loadOnboarding = loadOnce(() => import('./onboarding'));

/** Onboarding of the phone app. Browsers don't load its chunk. */
export class MobileOnboardingService {
  constructor(private readonly services: Services) {}

  async shouldShowOnboarding() {
    if (!this.services.mobileService.isMobileApp()) return false;
    return loadOnboarding().then(
      (code) => code.shouldShowOnboarding(this.services),
      () => false,
    );
  }

  /** Resolves once the dialog is closed or dismissed. */
  async openModal() {
    await (await loadOnboarding()).openOnboarding(this.services);
  }
}
