import { makeAutoObservable } from 'mobx';
import { type Id, sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import * as api from './ordersApi';

const LATEST = 3;

/** The shopper's orders: the one place where they are kept. */
export class Orders {
  /** The newest ones; unknown until they are asked for. */
  latest: readonly Order[] | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async fetchLatest() {
    const { items } = await api.fetchLatest(this.services, LATEST);
    return this.take(items);
  }

  fetch(id: Id) {
    return api.fetchOne(this.services, id);
  }

  async cancel(id: Id, reason: object = {}) {
    await api.cancel(this.services, id, reason);
    this.take((this.latest ?? []).filter((order) => !sameId(order.id, id)));
  }

  private take(orders: readonly Order[]) {
    this.latest = orders;
    return orders;
  }
}
