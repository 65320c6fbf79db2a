import type { Services } from '../../shell/services';
import { API_ERROR_CODES, type ApiError } from '../http/apiFailure';
import { setSessionItem, takeSessionItem, withSessionStorage } from '../storage/legacyStorage';
import { keepGuests } from './guestSession';
import { texts } from './texts';

const { MISSING_CART, PII_UNAUTHORIZED, REFRESH_TOKEN_ERROR, SESSION_EXPIRED_ERROR, UNAUTHORIZED } = API_ERROR_CODES;

/** The page on which a shopper was told to log in again. */
const LEFT_PAGE = 'logInAgain';

/** Whether the shopper is being logged out only to log in again, and then comes back to his page. */
export const comesBackToPage = () => Boolean(withSessionStorage((tab) => tab.getItem(LEFT_PAGE)));

/** Whether the server's code says that there is no session any more. */
export const endsSession = (code?: number) => code === SESSION_EXPIRED_ERROR || code === REFRESH_TOKEN_ERROR;

/** The shopper is told of it here, for every request. */
export const isSessionOver = ({ error, status }: ApiError) => status === UNAUTHORIZED && endsSession(error);

/** Whether the shopper has to sign in anew for what he wants. Whoever has asked for it tells him. */
export const needsSignIn = (failure: ApiError) =>
  !isSessionOver(failure) &&
  [MISSING_CART, PII_UNAUTHORIZED, SESSION_EXPIRED_ERROR].some((code) => code === failure.error);

/** A guest goes on with another session. Others are told, once, that theirs has ended, and are then logged out. */
export function watchSessionEnd(services: Services) {
  const { auth, http } = services;
  const goesOn = keepGuests(services);
  let isTold = false;
  askAgain(services);

  async function tell({ error, message }: ApiError) {
    const { errorModalService, router } = services;
    if (isTold || auth.isLoggingOut) return;
    isTold = true;
    const { current, params, transition } = router.globals;
    const state = transition?.to().name || current.name || 'main.home';
    const page = { state, params: { ...(transition?.params() ?? params) } };
    const { acknowledge, defaultErrorMessage, expiredTokenErrorMessage } = texts;
    const isAskedToLogIn = error === REFRESH_TOKEN_ERROR;
    const text = isAskedToLogIn ? expiredTokenErrorMessage : message || defaultErrorMessage;
    try {
      await errorModalService.open(text, acknowledge);
      if (isAskedToLogIn && auth.user?.status !== 'trial') setSessionItem(LEFT_PAGE, page);
      await auth.logout();
    } catch {
      // Dismissed: the next request that the server refuses asks again.
    } finally {
      isTold = false;
    }
  }

  http.hook('sessionEnd', {
    retry: (failure) => isSessionOver(failure) && goesOn(failure),
    failure(failure) {
      // While a session starts, a refusal only means that a new one is needed.
      if (auth.user && isSessionOver(failure)) void tell(failure);
    },
  });
}

/** The log-out has led to the first page: there the sign-in opens, and leads back to where the shopper was. */
function askAgain({ auth, registrationService, rootScope, router, shoppingSelectorService }: Services) {
  const page = takeSessionItem<{ state: string; params: object }>(LEFT_PAGE);
  if (!page) return;
  // Other tabs have lost their session too: their new one may have this page loaded anew before he answers.
  const release = rootScope.on('reloadPage', () => setSessionItem(LEFT_PAGE, page));
  rootScope.on('firstStateChangeSuccess', () => {
    if (auth.user?.status !== 'trial') return release();
    // A guest's empty shop would look as if all were lost.
    rootScope.isLeaving = true;
    const asking = registrationService.open('login', { goOnTo: page }).finally(() => {
      release();
      rootScope.isLeaving = false;
    });
    asking.then(
      () => router.stateService.go(page.state, page.params),
      () => shoppingSelectorService.homeStateContextHandler(),
    );
  });
}
