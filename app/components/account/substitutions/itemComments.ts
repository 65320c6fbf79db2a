import { makeAutoObservable } from 'mobx';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { type Id, sameId } from '../../../shared/records/common';
import type { ItemComment } from '../../../shared/records/itemComment';
import { SerialQueue } from '../../../shared/util/serialQueue';
import type { Services } from '../../../shell/services';
import { getCategoryName, groupByCategory } from '../../cart/core/cartItems';
import * as api from './itemCommentsApi';

/** Notes and substitution settings of single products, which apply to each order. */
export class ItemComments {
  private comments: readonly ItemComment[] = [];
  private readonly queue = new SerialQueue();

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'queue'>(this, { queue: false }, { deep: false });
  }

  /** Grouped by the first category of the product. Products without a category are omitted. */
  get categorizedItemComments(): Record<string, ItemComment[]> {
    return groupByCategory(this.comments.filter(getCategoryName));
  }

  /** Queued, because a response from before a change would revert it. */
  getCategorizedItemComments() {
    return this.queue.run(async () => {
      const { comments } = this;
      const { items } = await api.fetchAll(this.services);
      if (this.comments === comments) this.setComments(items);
      // Changed during the request: fetches again after the queued change.
      else this.getCategorizedItemComments().catch(() => {});
    });
  }

  /** Optimistic: changes the local state first. If the server rejects a change, the list is fetched again. */
  async updateItemComment(id: Id, changes: Partial<Pick<ItemComment, 'allow_sub' | 'comment'>>) {
    this.setComments(this.comments.map((one) => (sameId(one.id, id) ? { ...one, ...changes } : one)));
    const save = async () => {
      // Another device may have changed the other field.
      const latest = await fetchOptional(() => api.fetchAll(this.services));
      const current = [...(latest?.items ?? []), ...this.comments].find((one) => sameId(one.id, id));
      if (current) await api.update(this.services, { ...current, ...changes });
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
