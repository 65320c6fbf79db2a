import { reaction } from 'mobx';
import type { Services } from '../../shell/services';
import { API_ERROR_CODES, type ApiError, readApiError } from '../http/apiFailure';

const { REFRESH_TOKEN_ERROR, SESSION_EXPIRED_ERROR, UNAUTHORIZED } = API_ERROR_CODES;

/** Tells the shopper, once, that the server has ended the session, and then logs out. */
export function watchSessionEnd(services: Services) {
  let isTold = false;

  async function tell({ error, message }: ApiError) {
    const { auth, errorModalService, lang } = services;
    if (isTold || auth.isLoggingOut) return;
    isTold = true;
    const { acknowledge, defaultErrorMessage, expiredTokenErrorMessage } = lang.values;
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

  services.http.hook('sessionEnd', {
    failure(failure) {
      const isEnded = failure.error === SESSION_EXPIRED_ERROR || failure.error === REFRESH_TOKEN_ERROR;
      if (failure.status === UNAUTHORIZED && isEnded) void tell(failure);
    },
  });
  reaction(
    () => findEnd(services),
    (failure) => failure && void tell(readApiError(failure)),
  );
}

/** A failure of the stores' requests that says so. While a session starts, a refusal only means that a new one is needed. */
function findEnd({ auth, loadingModule }: Services) {
  const expected = [
    loadingModule.getError('CREATE_USER_SESSION'),
    auth.user ? undefined : loadingModule.getError('GET_USER'),
  ];
  const find = (code: number) =>
    loadingModule.getErrorsByProperty('error', code).find((failure) => !expected.includes(failure));
  return find(SESSION_EXPIRED_ERROR) ?? find(REFRESH_TOKEN_ERROR);
}
