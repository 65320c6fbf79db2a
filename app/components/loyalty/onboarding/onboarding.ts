/*
 * Tracks which step of the onboarding dialog is shown and reports moves between steps to
 * analytics. A move either goes to the registration service, which leaves `step` as it was, or is
 * logged and then stored here, where observers of `step` see it.
 */
import { makeAutoObservable } from 'mobx';
import type { Services } from '../../../shell/services';
import type { LoginOptions, LoginView } from '../../account/login/registrationService';

const STEPS = ['intro', 'register', 'thankyou', 'login', 'forgot'] as const;
type OnboardingStep = (typeof STEPS)[number];

/** State of the onboarding dialog. */
export class Onboarding {
  step: OnboardingStep;

  constructor(
    private readonly services: Services,
    first: string,
    readonly options: LoginOptions,
  ) {
    // `first` may be an arbitrary string; a name that is not in `STEPS` falls back to 'intro'.
    this.step = STEPS.find((step) => step === first) ?? 'intro';
    makeAutoObservable<this, 'services'>(this, { services: false, options: false }, { deep: false });
    if (this.step === 'intro') services.userAnalytics.logUserLoyaltyOnboardingStart();
  }

  /** True if the dialog was opened automatically. */
  get isWelcome() {
    return this.options.loginContext === 'loyaltyOnboarding';
  }

  setLoyaltyOnboardingStep(next: OnboardingStep) {
    const { registrationService } = this.services;
    if (registrationService.hasOptionalAuthService()) {
      registrationService.open(next as LoginView).catch(() => {});
      return;
    }
    // Must run before the assignment, because `logStep` sends the current `step` as the source: a
    // move from 'intro' to 'register' reports 'intro'.
    if (this.isWelcome) this.logStep(next);
    this.step = next;
  }

  private logStep(next: OnboardingStep) {
    const { userAnalytics } = this.services;
    const fields = { loyalty_onboarding: true, source: this.step };
    if (next === 'register') userAnalytics.logUserRegistrationStart(fields);
    if (next === 'login') userAnalytics.logUserLoginStart(fields);
    if (next === 'forgot') userAnalytics.logUserLoyaltyOnboardingForgotPassword();
    if (next === 'thankyou') userAnalytics.logUserLoyaltyOnboardingThankyouStart();
  }
}
