/*
 * Starts a sign-in and takes the shopper to the right page afterwards. `askToSignIn` picks one of
 * three ways: an external identity provider, the loyalty onboarding, or the registration window.
 * The page to return to is shared through `redirectService.wanted`, which is set before the
 * sign-in starts and cleared when it ends, whether it succeeded or not. `promptLogin` is for pages
 * that need a signed-in shopper, and `goOnAfterRegistration` handles the steps after a
 * registration.
 */
import type { RawParams } from '@uirouter/react';
import type { ExternalAuthService } from '../../../platform/session/auth';
import type { ExternalLogin } from '../../../platform/session/authApi';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';
import { texts } from './texts';

export const LOGIN_CONTEXT_KEY = 'loginContext';

interface SignInRequest {
  view: LoginView;
  disableClose: boolean;
  singleView?: LoginView;
  error?: string;
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
  loginContext?: LoginContext;
}

/** Leaves for the identity provider, or opens the storefront's own window. */
export async function askToSignIn(services: Services, { view, ...request }: SignInRequest): Promise<unknown> {
  const { auth, config, legacyStorage, loyaltyOnboardingService, modals, registrationService, userAnalytics } =
    services;
  const { disableClose, singleView, error, socialSignOnData, loginContext } = request;
  const authService = auth.getAuthService();
  if (authService) {
    // The context is stored because the shopper leaves for the provider; the other two ways
    // receive it as an argument.
    legacyStorage.setItem(LOGIN_CONTEXT_KEY, loginContext);
    return leaveFor(services, authService, view);
  }
  // The external provider has precedence, so this setting has no effect when there is one.
  if (config.enableLoyaltyOnboarding)
    return loyaltyOnboardingService.initOnboarding(view, singleView, error, socialSignOnData, loginContext);
  // The code of the window is loaded when it is first needed. With `disableClose`, neither the
  // keyboard nor a click on the backdrop closes it.
  const { result } = modals.open(
    () => import('./RegistrationWindow').then((code) => code.RegistrationWindow),
    request,
    {
      keyboard: !disableClose,
      backdrop: disableClose ? 'static' : true,
      label: texts.loginOrRegister,
      backToMenu: true,
    },
  );
  // Handles the dismissal for the statistics only. The caller gets the original promise and still
  // sees the rejection.
  result.catch(() => {
    if (registrationService.view === 'register') userAnalytics.logUserRegistrationExit();
  });
  return result;
}

/** Whoever doesn't wait for the page that is on its way comes back to that one. */
async function leaveFor({ redirectService, router }: Services, authService: ExternalAuthService, view: LoginView) {
  const { transition } = router.globals;
  // Set while a page change is running. A target that is already there, such as the one from
  // `promptLogin`, is kept.
  if (transition) redirectService.wanted ??= { state: transition.to().name, params: transition.params() };
  try {
    return await authService.init(view);
  } finally {
    // Cleared after a failure too, or a later sign-in would lead to an outdated page.
    redirectService.wanted = undefined;
  }
}

/** Asks for a sign-in that a page can't do without, and goes to that page afterwards. */
export async function promptLogin(
  { redirectService, registrationService, router }: Services,
  state?: string,
  params: RawParams = {},
  noHomeOnDismiss?: unknown,
  error?: string,
  loginContext: LoginContext = LOGIN_CONTEXTS.PROMPT_LOGIN,
) {
  // The reload makes the router enter the home page anew even if the shopper is already there.
  const goHome = () => router.stateService.go('main.home', {}, { reload: true });
  // Has to be set before the window opens, as the sign-in may leave the page.
  redirectService.wanted = state ? { state, params } : undefined;
  try {
    await registrationService.open('login', true, 'login', error, undefined, undefined, loginContext);
  } catch {
    // A page that can't be shown without a sign-in is left for the home page, unless the caller
    // asks to stay.
    if (!noHomeOnDismiss) await goHome();
    return;
  } finally {
    // Runs before the navigation below, and also after the `return` above.
    redirectService.wanted = undefined;
  }
  // Reached after a successful sign-in only. Without a `state` the home page is the target.
  await (state ? router.stateService.go(state, params) : goHome());
}

/** Back to the page that asked for the sign-in, or to the current one as a registered shopper sees it. */
export async function goOnAfterRegistration(services: Services) {
  const { config, importTlAccountService, redirectService, rootScope } = services;
  // Only an exact false means that there was no page to return to.
  const isRedirected = (await redirectService.loadRedirectUrl()) !== false;
  // Without a redirect the shopper stays on the same page, which has to be loaded again to reflect
  // the new account.
  if (!isRedirected) await rootScope.reloadState();
  // Comes last, so that the window opens after the page change has been waited for.
  if (config.tlImportAccount) await importTlAccountService.openModal(LOGIN_CONTEXTS.ON_REGISTRATION);
}
