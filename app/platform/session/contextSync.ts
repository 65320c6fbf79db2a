import { sameId } from '../../shared/records/common';
import type { User, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { isConnectionLost, isRejected, readApiError } from '../http/apiFailure';
import { FIRST_RETRY_DELAY, retryUntilResponse } from '../http/lostResponses';
import type { UserChanges } from './userRecord';

const FULFILLMENT_FIELDS = ['intent', 'shopping_mode', 'deliveryPostalCode', 'address_id', 'street_address'] as const;

const isSameFulfillment = (one?: UserContext, other?: UserContext) =>
  FULFILLMENT_FIELDS.every((name) => String(one?.[name] ?? '') === String(other?.[name] ?? ''));

/** True if the user already has the requested store and context. */
const isApplied = (user: User, { store_id, has_changed_store, context: requested }: UserChanges) =>
  Boolean(store_id !== undefined || requested) &&
  (store_id === undefined || sameId(user.store?.id, store_id)) &&
  (!has_changed_store || Boolean(user.has_changed_store)) &&
  (!requested || isSameFulfillment(user.context, { ...user.context, ...requested }));

/**
 * Re-fetches the user after a lost response or a change in another tab, until it succeeds. With an outdated store or
 * shopping mode an order would go to the wrong place.
 */
export class ContextSync {
  private isFetching = false;
  private isOutdated = false;

  constructor(private readonly services: Services) {}

  /**
   * Returns the user if the server applied the changes although the response was lost. If the request was lost or the
   * server has failed, calls `resend` once. Otherwise rethrows the failure.
   */
  async recoverLostUpdate<Reply>(
    failure: unknown,
    changes: UserChanges,
    resend?: () => Promise<Reply>,
  ): Promise<User | Reply> {
    if (isRejected(failure)) throw failure;
    const user = await this.services.userApi.user.get().catch(() => undefined);
    if (!user) void this.refetch(FIRST_RETRY_DELAY);
    if (user && isApplied(user, changes)) return user;
    // After a timeout the shopper has waited long enough.
    const canResend = readApiError(failure).status > 0 || isConnectionLost(failure);
    if (!user || !resend || !canResend) throw failure;
    return resend().catch((nextFailure) => this.recoverLostUpdate<Reply>(nextFailure, changes));
  }

  /** For the context in a profile response, which lacks the store. */
  refetchIfDifferent(context?: UserContext) {
    const { user } = this.services.auth;
    if (context && user && !isSameFulfillment(user.context, context)) void this.refetch();
  }

  async refetch(firstDelay = 0) {
    this.isOutdated = true;
    if (this.isFetching) return;
    this.isFetching = true;
    const { auth, reservationService } = this.services;
    const fetchUser = () => {
      this.isOutdated = false;
      return auth.fetch();
    };
    await retryUntilResponse(fetchUser, firstDelay).catch(() => {});
    while (this.isOutdated) await retryUntilResponse(fetchUser).catch(() => {});
    this.isFetching = false;
    await reservationService.fetch().catch(() => {});
  }
}
