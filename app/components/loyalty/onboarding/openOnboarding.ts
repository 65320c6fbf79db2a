/*
 * Opens the onboarding dialog and turns the way it closes into a resolved or rejected promise. A
 * dismissal with a reason at the 'thankyou' step still counts as success and leads to a further
 * modal, while other dismissals are rethrown to the caller.
 */
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import type { LoginOptions } from '../../account/login/registrationService';
import { OnboardingDialog } from './OnboardingDialog';
import { Onboarding } from './onboarding';
import { texts } from './texts';

/** Resolves once the shopper has logged in or registered. */
export async function openOnboarding(services: Services, step: string, options: LoginOptions) {
  const { importTlAccountService, modals, userAnalytics } = services;
  const onboarding = new Onboarding(services, step, options);
  try {
    await modals.open(() => OnboardingDialog, { onboarding }, { backdrop: 'static', label: texts.welcome }).result;
  } catch (reason) {
    if (onboarding.isWelcome) userAnalytics.logUserLoyaltyOnboardingExit({ source: reason });
    // A page change closes the dialog without a reason.
    if (onboarding.step !== 'thankyou' || !reason) throw reason;
    // Awaited, so a rejection of this modal reaches the caller too.
    await importTlAccountService.openModal(LOGIN_CONTEXTS.ON_REGISTRATION);
  }
}
