import type { Services } from '../../shell/services';
import { API_ERROR_CODES, type ApiError } from '../http/apiFailure';
import { keepGuests } from './guestSession';
import { texts } from './texts';

const { MISSING_CART, PII_UNAUTHORIZED, REFRESH_TOKEN_ERROR, SESSION_EXPIRED_ERROR, UNAUTHORIZED } = API_ERROR_CODES;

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

  async function tell({ error, message }: ApiError) {
    const { errorModalService } = services;
    if (isTold || auth.isLoggingOut) return;
    isTold = true;
    const { acknowledge, defaultErrorMessage, expiredTokenErrorMessage } = texts;
    const text = error === REFRESH_TOKEN_ERROR ? expiredTokenErrorMessage : message || defaultErrorMessage;
    try {
      await errorModalService.open(text, acknowledge);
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
