import type { Services } from '../../shell/services';
import { API_ERROR_CODES, type ApiError } from '../http/apiFailure';
import { setSessionItem, takeSessionItem, withSessionStorage } from '../storage/legacyStorage';
import { createGuestRenewal } from './guestSession';
import { texts } from './texts';

const { MISSING_CART, PII_UNAUTHORIZED, REFRESH_TOKEN_ERROR, SESSION_EXPIRED_ERROR, UNAUTHORIZED } = API_ERROR_CODES;

/** `sessionStorage` key of the page to return to after the next login. */
const RETURN_PAGE_KEY = 'logInAgain';

/** True while the shopper is logged out only to log in again and return to the current page. */
export const returnsAfterLogin = () => Boolean(withSessionStorage((tab) => tab.getItem(RETURN_PAGE_KEY)));

export const isSessionEndCode = (code?: number) => code === SESSION_EXPIRED_ERROR || code === REFRESH_TOKEN_ERROR;

/** Callers don't have to handle these failures: `handleSessionEnd` shows the message for all requests. */
export const isSessionExpired = ({ error, status }: ApiError) => status === UNAUTHORIZED && isSessionEndCode(error);

/** True for other failures that require a new login. The caller has to handle them. */
export const requiresLogin = (failure: ApiError) =>
  !isSessionExpired(failure) &&
  [MISSING_CART, PII_UNAUTHORIZED, SESSION_EXPIRED_ERROR].some((code) => code === failure.error);

/** When the session has expired, guests get a new one. Registered shoppers see one message and are logged out. */
export function handleSessionEnd(services: Services) {
  const { auth, http } = services;
  const renewGuestSession = createGuestRenewal(services);
  let isMessageOpen = false;
  reopenLogin(services);

  async function showMessage({ error, message }: ApiError) {
    const { errorModalService, router } = services;
    if (isMessageOpen || auth.isLoggingOut) return;
    isMessageOpen = true;
    const { current, params, transition } = router.globals;
    const state = transition?.to().name || current.name || 'main.home';
    const page = { state, params: { ...(transition?.params() ?? params) } };
    const { acknowledge, defaultErrorMessage, expiredTokenErrorMessage } = texts;
    const mustLogInAgain = error === REFRESH_TOKEN_ERROR;
    const text = mustLogInAgain ? expiredTokenErrorMessage : message || defaultErrorMessage;
    try {
      await errorModalService.open(text, acknowledge);
      if (mustLogInAgain && auth.user?.status !== 'trial') setSessionItem(RETURN_PAGE_KEY, page);
      await auth.logout();
    } catch {
      // Dismissed: the next 401 shows the message again.
    } finally {
      isMessageOpen = false;
    }
  }

  http.hook('sessionEnd', {
    retry: (failure) => isSessionExpired(failure) && renewGuestSession(failure),
    failure(failure) {
      // Without a user the session is just starting: `startSession` handles the 401.
      if (auth.user && isSessionExpired(failure)) void showMessage(failure);
    },
  });
}

/** Opens the login after the logout has reloaded the storefront, then returns to the previous page. */
function reopenLogin({ auth, registrationService, rootScope, router, shoppingSelectorService }: Services) {
  const page = takeSessionItem<{ state: string; params: object }>(RETURN_PAGE_KEY);
  if (!page) return;
  // Another tab may start a new session and so reload this one while the login is open.
  const release = rootScope.on('reloadPage', () => setSessionItem(RETURN_PAGE_KEY, page));
  rootScope.on('firstStateChangeSuccess', () => {
    if (auth.user?.status !== 'trial') return release();
    // Hides the page: to a registered shopper a guest's empty cart would look like data loss.
    rootScope.isRedirecting = true;
    const login = registrationService.open('login', { returnTarget: page }).finally(() => {
      release();
      rootScope.isRedirecting = false;
    });
    login.then(
      () => router.stateService.go(page.state, page.params),
      () => shoppingSelectorService.homeStateContextHandler(),
    );
  });
}
