import { sameId } from '../../shared/records/common';
import type { User, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { saysNo } from '../http/apiFailure';
import type { UserChanges } from './authModule';

const FIRST_PAUSE = 2000;
const LONGEST_PAUSE = 30_000;

const isSame = (one?: UserContext, other?: UserContext) =>
  (['intent', 'deliveryPostalCode'] as const).every((name) => (one?.[name] || null) === (other?.[name] || null));

/** Whether the user shops where and how the change wants it. */
const holds = ({ store, context }: User, { store_id, context: wanted }: UserChanges) =>
  Boolean(store_id !== undefined || wanted) &&
  (store_id === undefined || sameId(store?.id, store_id)) &&
  (!wanted || isSame(context, { ...context, ...wanted }));

/**
 * A change of store or way of shopping whose reply is lost may hold on the server, and the order would go there: the
 * server is asked, for as long as it takes.
 */
export class WhatHolds {
  private isAsking = false;

  constructor(private readonly services: Services) {}

  /** The user, if the change holds all the same; otherwise its failure is thrown again. */
  async afterFailure(failure: unknown, changes: UserChanges): Promise<User> {
    if (saysNo(failure)) throw failure;
    const user = await this.services.authModule.getUser().catch(() => undefined);
    if (!user) void this.askUntilAnswered();
    if (!user || !holds(user, changes)) throw failure;
    return user;
  }

  private async askUntilAnswered() {
    if (this.isAsking) return;
    this.isAsking = true;
    const { authModule } = this.services;
    let answer: User | undefined;
    let shown: User | undefined;
    for (let pause = FIRST_PAUSE; !answer; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      shown = authModule.user;
      answer = await authModule.getUser().catch(() => undefined);
    }
    this.isAsking = false;
    if (!sameId(shown?.store?.id, answer.store?.id) || !isSame(shown?.context, answer.context)) await this.showAnew();
  }

  /** The goods in sight are those of another store. */
  private async showAnew() {
    const { catalogCategoriesService, rootScope } = this.services;
    await catalogCategoriesService.fetchCategories(true).catch(() => {});
    await rootScope.reloadState().catch(() => {});
  }
}
