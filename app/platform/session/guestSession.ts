import type { Id } from '../../shared/records/common';
import { succeeds } from '../../shared/util/succeeds';
import { actions } from '../../shell/later';
import type { Services } from '../../shell/services';
import type { ApiFailure } from '../http/apiFailure';
import { retryUntilResponse } from '../http/lostResponses';
import { describeDevice } from './sessionStart';

/** Milliseconds. Where sessions end sooner another one is of no use. */
const SHORTEST = 60_000;

/** Answers whether what a guest's ended session was refused is asked again, with the new one that he gets meanwhile. */
export function keepGuests(services: Services) {
  let ended: Id | undefined;
  let renewal: Promise<boolean> | undefined;
  let begun = 0;

  return (failure: ApiFailure) => {
    if (services.auth.user?.status !== 'trial' || failure.url.endsWith('/user_sessions')) return false;
    if (renewal && failure.session === ended) return renewal;
    if (Date.now() - begun < SHORTEST) return false;
    begun = Date.now();
    ended = failure.session;
    renewal = succeeds(renew(services));
    return renewal;
  };
}

/** The new guest shops where and how the one before did, with what the page has in its cart. */
async function renew(services: Services) {
  const { anonymousIdService, auth, authModule, reservationService } = services;
  const { context, store } = auth.user ?? {};
  const { packCart } = await actions(services);
  const unpack = packCart(services);
  // The session before is gone: without an answer there is nothing to go back to.
  const guest = await retryUntilResponse(async () => {
    const { id } = await authModule.api.userSession.create(describeDevice(services), '');
    authModule.sessionId = id;
    const user = await authModule.api.user.create({ store_id: store?.id, context });
    await unpack();
    return user;
  });
  auth.updateUser(guest);
  void anonymousIdService.init(guest);
  reservationService.fetch().catch(() => {});
}
