import { makeAutoObservable } from 'mobx';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { type Id, sameId } from '../../../shared/records/common';
import type { ItemComment } from '../../../shared/records/itemComment';
import { SerialQueue } from '../../../shared/util/serialQueue';
import type { Services } from '../../../shell/services';
import { getCategoryName, groupByCategory } from '../../cart/core/cartItems';
import * as api from './itemCommentsApi';

/** What the shopper has told those who pack his orders about single products, for each time that he buys them. */
export class ItemComments {
  private comments: readonly ItemComment[] = [];
  private readonly queue = new SerialQueue();

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'queue'>(this, { queue: false }, { deep: false });
  }

  /** By the first category of their products. Those that have none are left out. */
  get categorizedItemComments(): Record<string, ItemComment[]> {
    return groupByCategory(this.comments.filter(getCategoryName));
  }

  /** In its turn: an answer from before a press would take it back. */
  getCategorizedItemComments() {
    return this.queue.run(async () => {
      const { items } = await api.fetchAll(this.services);
      this.setComments(items);
    });
  }

  /** Shows at once, and the last press counts. One that the server didn't take shows as it was. */
  async updateItemComment(id: Id, changes: Partial<Pick<ItemComment, 'allow_sub' | 'comment'>>) {
    this.setComments(this.comments.map((one) => (sameId(one.id, id) ? { ...one, ...changes } : one)));
    const save = async () => {
      // The rest of it may have been changed on another device.
      const latest = await fetchOptional(() => api.fetchAll(this.services));
      const newest = [...(latest?.items ?? []), ...this.comments].find((one) => sameId(one.id, id));
      if (newest) await api.update(this.services, { ...newest, ...changes });
    };
    await this.queue.run(save).catch(() => this.getCategorizedItemComments());
  }

  async deleteItemComment(id: Id) {
    await this.queue.run(() => api.remove(this.services, id));
    this.setComments(this.comments.filter((one) => !sameId(one.id, id)));
    await this.getCategorizedItemComments();
  }

  private setComments(comments: readonly ItemComment[]) {
    this.comments = comments;
  }
}
