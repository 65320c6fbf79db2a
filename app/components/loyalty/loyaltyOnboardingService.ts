import type { Services } from '../../shell/services';
import type { LoginOptions, LoginView } from '../account/login/registrationService';

/** Invites guests to the loyalty program and leads them through registration or login. */
export class LoyaltyOnboardingService {
  hasSeenLoyalty = false;

  constructor(private readonly services: Services) {}

  /** Rejects if the dialog is closed, except right after the registration. */
  async initOnboarding(step: LoginView | 'intro', options: LoginOptions = {}) {
    this.hasSeenLoyalty = true;
    const { openOnboarding } = await import('./onboarding/openOnboarding');
    await openOnboarding(this.services, step, options);
  }
}
