import type { Id } from '../../shared/records/common';
import { succeeds } from '../../shared/util/succeeds';
import { loadActions } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';
import type { ApiFailure } from '../http/apiFailure';
import { retryUntilResponse } from '../http/lostResponses';
import { describeDevice } from './sessionStart';
import { userSessionApi } from './userSessionApi';

/** In milliseconds. Prevents an endless loop if new sessions expire immediately. */
const MIN_SESSION_DURATION = 60_000;

/**
 * Returns the `retry` hook for guests with an expired session: it creates a new session and resolves to whether that
 * worked. Requests that fail at the same time share one renewal.
 */
export function createGuestRenewal(services: Services) {
  let expiredSession: Id | undefined;
  let renewal: Promise<boolean> | undefined;
  let renewedAt = 0;

  return (failure: ApiFailure) => {
    if (services.auth.user?.status !== 'trial' || failure.url.endsWith('/user_sessions')) return false;
    if (renewal && failure.session === expiredSession) return renewal;
    if (Date.now() - renewedAt < MIN_SESSION_DURATION) return false;
    renewedAt = Date.now();
    expiredSession = failure.session;
    renewal = succeeds(renewSession(services));
    return renewal;
  };
}

/** Creates a guest with the store, context and cart of the previous one. */
async function renewSession(services: Services) {
  const { anonymousIdService, auth, reservationService, userApi } = services;
  const { context, store } = auth.user ?? {};
  const { captureCart } = await loadActions(services);
  const restoreCart = captureCart(services);
  // Retries without limit: the previous session cannot be resumed.
  const guest = await retryUntilResponse(async () => {
    const { id } = await userSessionApi(services).create(describeDevice(services), '');
    auth.sessionId = id;
    const user = await userApi.user.create({ store_id: store?.id, context });
    await restoreCart();
    return user;
  });
  auth.updateLocalUser(guest);
  void anonymousIdService.init(guest);
  reservationService.fetch().catch(() => {});
}
