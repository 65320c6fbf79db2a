import { dequal } from 'dequal';
import { makeAutoObservable, observable } from 'mobx';
import { isRejected } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { FIRST_RETRY_DELAY, recoverLostResponse, retryUntilResponse } from '../../../platform/http/lostResponses';
import { type Id, sameId } from '../../../shared/records/common';
import type { ProductConfiguration } from '../../../shared/records/product';
import type { SavedList } from '../../../shared/records/savedList';
import type { User } from '../../../shared/records/user';
import { SerialQueue } from '../../../shared/util/serialQueue';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { getProductLabel } from '../../product/record/products';
import { findInList, formatListItem, mergeChanges, type SavableItem, toFixedQuantity } from './listItems';
import * as api from './savedListsApi';
import { texts } from './texts';

/** The shopper's saved lists. Changes are optimistic. */
export class SavedLists {
  /** Server state, newest list first. */
  private serverLists: readonly SavedList[] = [];
  /** Lists with unsaved changes, which override the server state. */
  private readonly pendingLists = observable.map<string, SavedList>({}, { deep: false });
  /** State of these lists before their unsaved changes. */
  private readonly previousLists = new Map<string, SavedList | undefined>();
  private readonly queues = new Map<string, SerialQueue>();
  /** Latest change, for screen readers. */
  notice = '';
  /** Incremented after each saved change, to detect stale responses. */
  private version = 0;
  private shopperId: Id | undefined = undefined;
  private pendingRefresh: Promise<unknown> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    this.services.rootScope.on('auth', (...[event, user]) => {
      if (event === 'userUpdated') this.resetForShopper((user as User).id);
      if (event === 'userLoggedIn') this.refresh().catch(() => {});
    });
  }

  /** Drops all lists if another shopper has logged in, and pending responses with them. */
  private resetForShopper(shopper: Id) {
    if (sameId(shopper, this.shopperId)) return;
    this.shopperId = shopper;
    this.version += 1;
    this.pendingLists.clear();
    this.serverLists = [];
  }

  get lists(): readonly SavedList[] {
    return this.serverLists.map((list) => this.pendingLists.get(String(list.id)) ?? list);
  }

  find(id: Id) {
    return this.lists.find((list) => sameId(list.id, id));
  }

  async refresh(quiet = true): Promise<readonly SavedList[]> {
    const { items } = await this.fetchCurrent(() => api.getAll(this.services, quiet));
    this.setLists(items);
    return this.lists;
  }

  /** Repeats the request if a change was saved while it was pending, because the response may be stale. */
  private async fetchCurrent<Reply>(request: () => Promise<Reply>): Promise<Reply> {
    const { version } = this;
    const reply = await request();
    return version === this.version ? reply : this.fetchCurrent(request);
  }

  async getList(id: Id, requirePricing?: boolean): Promise<SavedList> {
    const list = await this.fetchCurrent(() => api.get(this.services, id, requirePricing));
    this.setLists([list, ...this.serverLists.filter((other) => !sameId(other.id, id))]);
    return list;
  }

  private setLists(lists: readonly SavedList[]) {
    this.serverLists = [...lists].sort((one, other) => Number(other.id) - Number(one.id));
  }

  private removeLocally(id: Id) {
    this.version += 1;
    this.setLists(this.serverLists.filter((list) => !sameId(list.id, id)));
  }

  /** Shows an error message before it rejects. */
  async create(name: string, products: readonly SavableItem[] = [], options?: ProductConfiguration) {
    if (!name) throw new Error('A list needs a name');
    const items = products.flatMap((product) => formatListItem(product, options));
    const before = this.serverLists;
    const findCreated = async () =>
      (await this.refresh()).find((list) => list.name === name && !before.some(({ id }) => sameId(id, list.id)));
    try {
      const list = await recoverLostResponse(api.create(this.services, { name, items }), findCreated);
      this.version += 1;
      await this.refresh().catch(() => this.setLists([list, ...this.serverLists]));
      this.announce(texts.aria.lineAdded, name);
      return list;
    } catch (failure) {
      // The server may have created the list: it would reject a second one with the same name.
      const retry = async () => (await findCreated().catch(() => undefined)) ?? this.create(name, products, options);
      this.services.errorInspector.showError(failure, () => succeeds(retry()));
      throw failure;
    }
  }

  /** Asks for confirmation. */
  async remove({ id, name }: SavedList) {
    const { acknowledge, cancel, confirm, deleteListConfirmation } = texts;
    const isConfirmed = await succeeds(
      this.services.errorModalService.open(deleteListConfirmation, acknowledge, cancel, confirm),
    );
    if (!isConfirmed) return;
    await api.remove(this.services, id).then(
      () => {
        this.removeLocally(id);
        this.announce(texts.aria.lineRemoved, name);
      },
      () => {},
    );
    await this.refresh().catch(() => {});
  }

  private itemInList(product: SavableItem, list: SavedList, options?: ProductConfiguration) {
    return findInList(product, list, options) >= 0;
  }

  itemsInList(products: readonly SavableItem[], list: SavedList, options?: ProductConfiguration) {
    return products.every((product) => this.itemInList(product, list, options));
  }

  itemsInOneList(products: readonly SavableItem[], options?: ProductConfiguration) {
    return this.lists.some((list) => this.itemsInList(products, list, options));
  }

  async addItems(products: readonly SavableItem[], list: SavedList, options?: ProductConfiguration) {
    const missing = products.filter((product) => !this.itemInList(product, list, options));
    const items = missing.flatMap((product) => formatListItem(product, options));
    if (!items.length) return;
    this.notice = `${texts.aria.addedToList} ${list.name}`;
    await this.update({ ...list, items: [...list.items, ...items] });
  }

  /** The server removes lines with a quantity of 0. */
  async removeItems(
    products: readonly SavableItem[],
    list: SavedList,
    options?: ProductConfiguration,
    requirePricing = true,
  ) {
    const removed = new Set(products.map((product) => findInList(product, list, options)));
    const items = list.items.map((item, index) => (removed.has(index) ? { ...item, quantity: 0 } : item));
    const names = list.items.flatMap((item, index) =>
      removed.has(index) ? [getProductLabel(item.store_product)] : [],
    );
    this.announce(texts.aria.lineRemoved, ...names);
    if (list.items.some((_, index) => removed.has(index))) await this.update({ ...list, items }, requirePricing);
  }

  /**
   * Serializes the requests per list and merges pending changes. An update replaces the entire list, so changes of
   * other devices are fetched and merged first. After a failure the server state is shown. Resolves to false if the
   * server has rejected the change.
   */
  async update(list: SavedList, requirePricing?: boolean): Promise<boolean> {
    const id = String(list.id);
    const queue = this.queues.get(id) ?? new SerialQueue();
    this.queues.set(id, queue);
    if (!this.pendingLists.has(id)) this.previousLists.set(id, this.find(id));
    this.pendingLists.set(id, { ...list, isSyncing: true });
    return queue.run(async () => {
      const sent = this.pendingLists.get(id);
      // An earlier request has sent the change already.
      if (!sent) return true;
      const { isSyncing: _, ...own } = sent;
      const before = this.previousLists.get(id);
      const fetched = await fetchOptional(() => api.get(this.services, id, false, true));
      const newest = fetched ?? this.serverLists.find((one) => sameId(one.id, id)) ?? own;
      const body = mergeChanges(newest, own, before);
      try {
        const saved = await api.update(this.services, { ...body, require_pricing: requirePricing });
        this.previousLists.set(id, own);
        this.finishUpdate(sent, saved);
        return true;
      } catch (failure) {
        const newer = this.pendingLists.get(id);
        if (newer !== sent) {
          // The next request sends this change, too. The server may have saved it, so steps could be counted twice.
          if (newer) this.pendingLists.set(id, { ...newer, items: newer.items.map(toFixedQuantity) });
          return true;
        }
        this.finishUpdate(sent);
        const retry = () => this.update(mergeChanges(this.find(id) ?? sent, body, newest), requirePricing);
        this.services.errorInspector.showError(failure, retry);
        await this.refresh().catch(() => void this.refreshUntilResponse());
        return !isRejected(failure);
      }
    });
  }

  /** After a lost response the server may have saved the change. */
  private refreshUntilResponse() {
    this.pendingRefresh ??= retryUntilResponse(() => this.refresh(), FIRST_RETRY_DELAY)
      .catch(() => {})
      .finally(() => {
        this.pendingRefresh = undefined;
      });
  }

  private finishUpdate(sent: SavedList, saved?: SavedList) {
    const id = String(sent.id);
    if (saved) {
      this.version += 1;
      // Keeps the identity of unchanged items, so that they are not rendered again.
      const items = saved.items.map(
        (item) => sent.items.find((one) => one.id === item.id && dequal(one, item)) ?? item,
      );
      this.setLists(this.serverLists.map((list) => (sameId(list.id, id) ? { ...saved, items } : list)));
    }
    if (this.pendingLists.get(id) === sent) this.pendingLists.delete(id);
  }

  announce(text: string, ...names: string[]) {
    this.notice = this.services.lang.templateAsString(text, { name: names.join(', '), count: names.length });
  }
}
