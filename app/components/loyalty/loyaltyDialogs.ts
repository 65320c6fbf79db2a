import type { Services } from '../../shell/services';
import type { LoginView, LoginOptions } from '../account/login/registrationService';
import { texts } from './texts';

/** Invites guests to the loyalty programme, and has them sign up and in. */
export class LoyaltyOnboardingService {
  hasSeenLoyalty = false;

  constructor(private readonly services: Services) {}

  /** Rejects when the window is dismissed, unless the shopper has just signed up there. */
  async initOnboarding(step: LoginView | 'intro', options: LoginOptions = {}) {
    this.hasSeenLoyalty = true;
    const { openOnboarding } = await import('./onboarding/openOnboarding');
    await openOnboarding(this.services, step, options);
  }
}

/** Tells shoppers without a card what the loyalty programme gives. */
export class LoyaltyInfoService {
  constructor(private readonly services: Services) {}

  async open(): Promise<void> {
    const { modals } = this.services;
    const load = () => import('./LoyaltyInfoDialog').then((code) => code.LoyaltyInfoDialog);
    await modals.open(load, {}, { label: texts.loyaltyCard }).result;
  }
}
