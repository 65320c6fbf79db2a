import { sameId } from '../../shared/records/common';
import type { User, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { isRejected } from '../http/apiFailure';
import { FIRST_RETRY_DELAY, retryUntilResponse } from '../http/lostResponses';
import type { UserChanges } from './authModule';

/** What decides how an order is fulfilled, and where it goes. */
const DECISIVE = ['intent', 'shopping_mode', 'deliveryPostalCode', 'address_id', 'street_address'] as const;

const isSame = (one?: UserContext, other?: UserContext) =>
  DECISIVE.every((name) => String(one?.[name] ?? '') === String(other?.[name] ?? ''));

/** Whether the user shops where and how the change wants it. */
const holds = (user: User, { store_id, has_changed_store, context: wanted }: UserChanges) =>
  Boolean(store_id !== undefined || wanted) &&
  (store_id === undefined || sameId(user.store?.id, store_id)) &&
  (!has_changed_store || Boolean(user.has_changed_store)) &&
  (!wanted || isSame(user.context, { ...user.context, ...wanted }));

/**
 * How and where the shopper shops may have changed without this page: a reply is lost, or another tab has changed it. The
 * order would go there, so the server is asked, for as long as it takes.
 */
export class WhatHolds {
  private isAsking = false;
  private isOutdated = false;

  constructor(private readonly services: Services) {}

  /** The user, if the change holds all the same; otherwise its failure is thrown again. */
  async afterFailure(failure: unknown, changes: UserChanges): Promise<User> {
    if (isRejected(failure)) throw failure;
    const user = await this.services.authModule.api.user.get().catch(() => undefined);
    if (!user) void this.catchUp(FIRST_RETRY_DELAY);
    if (!user || !holds(user, changes)) throw failure;
    return user;
  }

  /** A profile tells how its shopper shops by now, but not at which store. */
  compare(context?: UserContext) {
    const { user } = this.services.authModule;
    if (context && user && !isSame(user.context, context)) void this.catchUp();
  }

  async catchUp(pause = 0) {
    this.isOutdated = true;
    if (this.isAsking) return;
    this.isAsking = true;
    const { authModule, reservationService } = this.services;
    const ask = () => {
      this.isOutdated = false;
      return authModule.getUser();
    };
    await retryUntilResponse(ask, pause).catch(() => {});
    while (this.isOutdated) await retryUntilResponse(ask).catch(() => {});
    this.isAsking = false;
    await reservationService.fetch().catch(() => {});
  }
}
