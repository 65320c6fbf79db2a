import type { StateRule } from '@uirouter/react';
import type { ExternalAuthService } from '../../../platform/session/auth';
import type { RedirectTarget } from '../../../platform/session/redirectService';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS } from './loginContexts';
import type { LoginOptions, LoginPrompt, LoginView } from './registrationService';
import { texts } from './texts';

/** Milliseconds to wait for a new guest session. After that the login opens without one. */
const SESSION_TIMEOUT = 5000;

/** Redirects to the identity provider, or opens the storefront's own login dialog. */
export async function requestLogin(services: Services, view: LoginView, options: LoginOptions): Promise<unknown> {
  const { auth, config, legacyStorage, loyaltyOnboardingService, modals, registrationService, userAnalytics } =
    services;
  const { disableClose, returnTarget, loginContext } = options;
  const authService = auth.getAuthService();
  if (authService) {
    legacyStorage.setItem(LOGIN_CONTEXT_KEY, loginContext);
    return openIdentityProvider(services, authService, view, returnTarget);
  }
  // Without an identity provider only the storefront's session has to end.
  if (view === 'logout') return auth.user?.status === 'trial' ? undefined : auth.logout();
  if (config.enableLoyaltyOnboarding) return loyaltyOnboardingService.initOnboarding(view, options);
  const { result } = modals.open(
    () => import('./RegistrationDialog').then((code) => code.RegistrationDialog),
    options,
    {
      keyboard: !disableClose,
      backdrop: disableClose ? 'static' : true,
      label: texts.loginOrRegister,
      reopensMenu: true,
    },
  );
  result.catch(() => {
    if (registrationService.view === 'register') userAnalytics.logUserRegistrationExit();
  });
  return result;
}

/** Returns to the pending page if the login is requested during a navigation. */
async function openIdentityProvider(
  { auth, redirectService, rootScope, router }: Services,
  authService: ExternalAuthService,
  view: LoginView,
  returnTarget = getPendingTarget(router),
) {
  // Renews an expired guest session before the redirect, because only this page can restore its cart.
  if (auth.user?.status === 'trial')
    await rootScope.withLoadingBar(withFallback<unknown>(auth.fetch(), undefined, SESSION_TIMEOUT));
  redirectService.requested = returnTarget;
  try {
    return await authService.init(view);
  } finally {
    redirectService.requested = undefined;
  }
}

function getPendingTarget({ globals, urlService }: Services['router']): RedirectTarget | undefined {
  const { current, transition } = globals;
  if (transition) return { state: transition.to().name, params: transition.params() };
  // While the session starts, the first page is known only from the URL.
  const found = current.name ? undefined : urlService.match(urlService.parts());
  if (found?.rule.type !== 'STATE') return undefined;
  return { state: (found.rule as StateRule).state.name, params: found.match };
}

/** Opens the login that a page requires, and enters the page afterwards. */
export async function promptLogin(
  { registrationService, router }: Services,
  { state, params = {}, keepsPageOnDismiss, error, loginContext = LOGIN_CONTEXTS.PROMPT_LOGIN }: LoginPrompt,
) {
  const goHome = () => router.stateService.go('main.home', {}, { reload: true });
  const returnTarget = state ? { state, params } : undefined;
  try {
    await registrationService.open('login', {
      disableClose: true,
      singleView: 'login',
      error,
      loginContext,
      returnTarget,
    });
  } catch {
    if (!keepsPageOnDismiss) await goHome();
    return;
  }
  await (state ? router.stateService.go(state, params) : goHome());
}

/** Returns to the page that required the login, else reloads the current one for the registered user. */
export async function continueAfterRegistration(services: Services) {
  const { config, importTlAccountService, redirectService, rootScope } = services;
  const isRedirected = (await redirectService.loadRedirectUrl()) !== false;
  // Rejects if the caller navigates to the requested page during the reload.
  if (!isRedirected) await rootScope.reloadState().catch(() => {});
  if (config.tlImportAccount) await importTlAccountService.openModal(LOGIN_CONTEXTS.ON_REGISTRATION);
}
