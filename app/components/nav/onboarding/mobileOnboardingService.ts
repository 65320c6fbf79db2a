import { once } from '../../../shell/later';
import type { Services } from '../../../shell/services';

const fetchCode = once(() => import('./onboarding'));

/** The phone app's welcome. A browser shows none, and fetches nothing of it. */
export class MobileOnboardingService {
  constructor(private readonly services: Services) {}

  async shouldShowOnboarding() {
    return this.services.mobileService.isMobileApp() && (await fetchCode()).shouldShowOnboarding(this.services);
  }

  /** Settles when the window has gone, however it went. */
  async openModal() {
    await (await fetchCode()).openOnboarding(this.services);
  }
}
