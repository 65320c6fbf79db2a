import { makeObservable, observableRef, reaction, runInAction } from 'mobx';
import type { CartItem, CartType, ShoppingList } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import { SerialQueue } from '../../../shared/util/serialQueue';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { type ConfigurationInput, formatConfigForCart } from '../../product/options/configuration';
import {
  buildCartItem,
  EDITABLE_FIELDS,
  getItemCount,
  getProduct,
  type ItemOrProduct,
  isItemMatching,
  isShoppingListItemAndProductEqual,
  type ListProduct,
} from './cartItems';
import { CartLock } from './cartLock';
import { ListSelectors } from './listSelectors';
import { getCartInstanceId, getEditedOrderId, type ListFields, OptimisticList } from './optimisticList';
import type { PendingLine } from './pendingChanges';
import { PendingChangesStorage } from './pendingChangesStorage';
import { isInvalidUpdate, RejectedChanges } from './rejectedChanges';

export type ListApi = Pick<
  Services['defaultListApi'] | Services['cartApi'],
  'get' | 'remove' | 'update' | 'updateOnUnload'
>;

/** In milliseconds. After this time another device may have changed the list. */
const STALE_AFTER = 3000;

/** Ignores the configuration, because the server may return it in another form. */
const findMissing = (updated: readonly CartItem[], { items }: ShoppingList) =>
  updated.filter(
    ({ quantity, store_product }) =>
      quantity > 0 && store_product && !items.some((line) => sameId(line.store_product?.id, store_product.id)),
  );

/**
 * Store of the cart or the in-store list, with optimistic updates. Requests are serialized, and a response doesn't
 * reset changes that were made after its request.
 */
export class ShoppingListStore extends ListSelectors {
  private list = new OptimisticList();
  private readonly queue = new SerialQueue();
  private readonly lock: CartLock;
  private readonly pendingStorage: PendingChangesStorage;
  /** The next update in the queue, not sent yet: it will include all changes up to then. */
  private queuedUpdate: Promise<ShoppingList> | undefined;
  /** Changes of the last rejected update. */
  private lastRejected: readonly object[] = [];
  /** Lines whose quantity the server reduced in the last update. */
  reducedItems: readonly CartItem[] = [];
  /** Updated lines that were missing in the response. The next fetch shows whether the server has them. */
  private missingItems: readonly CartItem[] = [];
  /** The list has to be re-fetched. */
  isOutdated = false;

  constructor(
    services: Services,
    private readonly api: ListApi,
    name: 'cart' | 'list',
  ) {
    super(services);
    makeObservable<this, 'list'>(this, { list: observableRef });
    this.lock = new CartLock(services.legacyStorage);
    this.pendingStorage = new PendingChangesStorage(services, `kovra-waiting-${name}-`);
    reaction(
      () => this.list.pendingParts,
      (parts) => this.pendingStorage.save(parts, this.fields),
    );
  }

  get items(): readonly CartItem[] {
    return this.list.items;
  }

  get fields(): ListFields | null {
    return this.list.fields;
  }

  /** The last response, without pending changes. */
  get serverState(): ShoppingList | null {
    return this.list.serverState;
  }

  /** `null` before the first response. */
  get shoppingList(): ShoppingList | null {
    return this.list.record;
  }

  // Changes

  /** With `step` the change is relative, so that it also fits a quantity that another device has changed. */
  updateItemQuantity(
    product: ListProduct,
    quantity?: number,
    configuration?: ConfigurationInput | null,
    step?: number,
  ) {
    const item = buildCartItem(this.list.getLines(product), product, quantity, configuration);
    if (step === undefined) this.list.change(item, { quantity: item.quantity });
    else this.list.change({ ...item, quantity: 0 }, { step });
  }

  updateItemComment(item: CartItem, comment: string) {
    this.list.change(item, { comment });
  }

  updateItemAllowSubstitutions(item: CartItem, allow_substitutions: boolean) {
    this.list.change(item, { allow_substitutions });
  }

  updateItemChecked(item: CartItem, checked: boolean) {
    this.list.change(item, { checked });
  }

  /** Adds complete lines, with comment and substitution setting. */
  addItems(items: readonly CartItem[]) {
    for (const item of items)
      for (const field of EDITABLE_FIELDS)
        if (item[field] !== undefined) this.list.change(item, { [field]: item[field] });
  }

  uncheckAllItems() {
    this.list.uncheckAll();
  }

  /** Changes fields of the list itself. */
  updateFields(fields: Partial<ListFields>) {
    this.list.changeFields(fields);
  }

  /** Replaces the server state; pending changes stay. */
  applyServerState(list: ShoppingList): ShoppingList {
    return this.list.applyServerState(list);
  }

  /** For another shopper: removes the list and its pending changes. */
  reset() {
    this.pendingStorage.reset();
    this.list = new OptimisticList();
    this.missingItems = [];
  }

  // Requests

  getShoppingList(quiet = false) {
    return this.queue.run(() => this.fetchList(quiet));
  }

  private async fetchList(quiet = false, copy?: ShoppingList): Promise<ShoppingList> {
    const { pendingStorage, list } = this;
    const owner = pendingStorage.shopper;
    const confirmVersion = this.lock.startFetch();
    this.isOutdated = false;
    try {
      const saved = copy ?? (await this.api.get(quiet));
      const isFirstFetch = !list.fields || pendingStorage.hasNewOwner;
      const stored = isFirstFetch ? await pendingStorage.load(saved) : undefined;
      // The previous cart was ordered on another device, perhaps including the pending changes.
      const isNextCart = !isFirstFetch && !owner.isGuest && getCartInstanceId(saved) !== getCartInstanceId(list.fields);
      // One action, so that observers don't see the state in between.
      runInAction(() => {
        if (isNextCart) list.setAsidePendingChanges();
        pendingStorage.owner = owner;
        list.applyServerState(saved, stored?.parts, Boolean(copy));
        if (stored) list.previousCartChanges = [...list.previousCartChanges, ...stored.regularCartLines];
      });
      confirmVersion();
      stored?.forget();
    } catch (failure) {
      this.isOutdated = true;
      throw failure;
    }
    return list.record as ShoppingList;
  }

  /**
   * Sends pending changes. Calls share the queued update until it is sent, because it includes all changes up to then.
   */
  updateShoppingList(): Promise<ShoppingList> {
    if (this.queuedUpdate) return this.queuedUpdate;
    let isSent = false;
    const onSend = () => {
      if (!isSent) this.queuedUpdate = undefined;
      isSent = true;
    };
    const update = this.queue.run(() =>
      this.lock.runShared(() => this.updateShoppingListInner(onSend)).finally(onSend),
    );
    if (!isSent) this.queuedUpdate = update;
    return update;
  }

  /** True if the list has to be re-fetched before an update: it sends whole lines, which could reset newer values. */
  private get isStale() {
    return !this.pendingStorage.shopper.isGuest && Date.now() - this.list.receivedAt > STALE_AFTER;
  }

  /** For changes that require the latest list: repeats a failed request once. */
  private fetchLatest(): Promise<ShoppingList> {
    const fetch = (): Promise<ShoppingList> => this.api.get(true);
    return fetch().catch(fetch);
  }

  /** Required, unlike other checks for changes by other devices: without it, whole lines would overwrite newer ones. */
  private async refetchBeforeUpdate() {
    const { list } = this;
    const current = await this.fetchLatest();
    const isOtherOrder = getEditedOrderId(current) !== getEditedOrderId(list.fields);
    if (isOtherOrder) list.misdirectedChanges = list.pendingLines;
    if (isOtherOrder || getCartInstanceId(current) === getCartInstanceId(list.fields)) list.applyServerState(current);
    else list.moveToNextCart(current);
  }

  private async updateShoppingListInner(onSend: () => void): Promise<ShoppingList> {
    const { api, list } = this;
    if (!list.fields || this.lock.isOutdated || list.hasUnconfirmedChanges) await this.fetchList(true);
    else if (this.isStale) await this.refetchBeforeUpdate();
    onSend();
    // `removeShoppingList` is queued next; the changes belong to the emptied list.
    if (list.isRemovingAll) return list.record as ShoppingList;
    const body = list.buildUpdate();
    if (!body) return this.fetchList(true);
    const sent = list.unsentChanges;
    const cart = getCartInstanceId(list.fields);
    list.onUpdateStart();
    try {
      const reply = await api.update(body);
      if (list.onUpdateSuccess(reply)) this.isOutdated = true;
      this.reducedItems = reply.items.filter((line) =>
        body.items?.some((item) => isItemMatching(item, line) && item.quantity > line.quantity && line.quantity > 0),
      );
      // Changes to a cart that another device has replaced are set aside.
      const updated = getCartInstanceId(reply) === cart ? [...this.missingItems, ...(body.items ?? [])] : [];
      this.missingItems = findMissing(updated, reply);
      return reply;
    } catch (failure) {
      list.onUpdateFailure(isInvalidUpdate(failure));
      if (isInvalidUpdate(failure)) return this.handleRejection(sent, failure);
      throw failure;
    }
  }

  /** Call after a fetch. Returns the updated lines that the server dropped, for example because the store lacks them. */
  takeDroppedItems(fetched: ShoppingList) {
    const dropped = findMissing(this.missingItems, fetched);
    this.missingItems = [];
    return dropped;
  }

  /**
   * After the second rejection of the same changes, finds and discards the invalid ones, which would block all later
   * updates. Throws `RejectedChanges` for them.
   */
  private async handleRejection(sent: readonly object[], failure: unknown): Promise<ShoppingList> {
    const { list } = this;
    const isFirst = !sent.some((change) => this.lastRejected.includes(change));
    this.lastRejected = sent;
    if (isFirst) throw failure;
    const { sendByBisection } = await loadActions(this.services);
    const parts = list.updateParts;
    list.markAllUnconfirmed();
    const rejected = await sendByBisection(parts, this.api);
    if (!rejected) throw failure;
    const saved = await this.api.get(true);
    list.discard(parts.flatMap(({ changes }) => changes));
    list.applyServerState(saved);
    if (rejected.length) throw new RejectedChanges(rejected);
    return saved;
  }

  /**
   * Empties the list and drops earlier pending changes, not later ones. Does nothing in order edit mode. Resolves to
   * the id of the emptied cart, or to `null` if the cart contains items that are not shown here and was therefore kept.
   */
  removeShoppingList(): Promise<string | null> {
    const { api, list } = this;
    let emptied = getCartInstanceId(list.fields);
    list.removeAll();
    const remove = async () => {
      try {
        const now = await this.fetchLatest();
        // After an order the next cart may contain the same items again.
        const isNext = now.items.length > 0 && getCartInstanceId(now) !== getCartInstanceId(list.fields);
        const isFilled = !getEditedOrderId(now) && (isNext || list.hasUnknownItems(now));
        emptied = getCartInstanceId(now);
        list.finishRemoveAll(getEditedOrderId(now) || isFilled ? now : await api.remove());
        return isFilled ? null : emptied;
      } catch (failure) {
        // Only the response may have been lost.
        const saved = await api.get(true).catch(() => undefined);
        this.isOutdated = !saved;
        list.finishRemoveAll(saved);
        if (saved?.items.length !== 0) throw failure;
        return emptied;
      }
    };
    return this.queue.run(() => this.lock.runShared(remove), true);
  }

  /** Rejects for an invalid cart, with the reasons in the response body. */
  validateCart(body: object = {}) {
    return this.queue.run(async () => this.applyServerState(await this.services.cartApi.validateCart(body)));
  }

  // Offline mode and `pagehide`

  /** For the start of offline mode. */
  markOffline() {
    this.isOutdated = true;
    this.list.wasOffline = true;
  }

  /** Uses the offline copy in place of a response. */
  async restoreCopy(copy: ShoppingList) {
    if (!this.fields) await this.queue.run(() => this.fetchList(true, copy));
    this.markOffline();
  }

  /**
   * For `pagehide`. Returns true if an update was sent. The changes also stay in `pendingStorage`, because the response
   * is not read.
   */
  sendOnUnload() {
    // While another tab replaces the cart, the update could reach the wrong one.
    const body = this.fields && !this.lock.isOutdated && this.list.buildUpdate(true);
    if (!body) return false;
    this.api.updateOnUnload(body).catch(() => {});
    this.list.markAllUnconfirmed();
    return true;
  }

  // Order edit mode

  /** Runs a request that starts or ends order edit mode, which returns another cart. */
  replaceCart(request: () => Promise<ShoppingList>) {
    const replace = async () => this.applyServerState(await request());
    return this.queue.run(() => this.lock.runExclusive(replace));
  }

  /** Returns and clears the changes that were meant for another cart. */
  takeSetAsideChanges() {
    const { previousCartChanges, misdirectedChanges } = this.list;
    this.list.previousCartChanges = this.list.misdirectedChanges = [];
    return { previousCartChanges, misdirectedChanges };
  }

  /** Applies changes that were set aside. */
  applyChanges(changes: readonly PendingLine[]) {
    this.list.reapply(changes);
  }

  /** Runs requests that depend on which cart is current. No tab can replace the cart meanwhile. */
  runInCart(request: () => Promise<ShoppingList>) {
    const run = async () => this.applyServerState(await request());
    return this.queue.run(() => this.lock.runShared(run));
  }

  /** For items that move from the other list. Not optimistic: they are shown after the response. */
  moveItemsHere(items: readonly CartItem[]) {
    return this.runInCart(() => this.api.update({ items: [...items] }));
  }

  // Pending changes

  /** True if lines have pending changes. */
  get isShoppingListUpdating() {
    return this.list.itemDeltas.all.length > 0;
  }

  /** True if lines or the list itself have pending changes, even while their update is in flight. */
  get hasUnsentChanges() {
    return this.list.unsentChanges.length > 0;
  }

  /** Lines with pending changes. */
  get unsentItems() {
    return this.list.unsentItems;
  }

  // Selectors

  getItem(item: ItemOrProduct, configuration?: ConfigurationInput | null) {
    const product = getProduct(item);
    const options = configuration && typeof product === 'object' ? formatConfigForCart(product, configuration) : null;
    return this.list.getLines(product).find((line) => isShoppingListItemAndProductEqual(line, product, options));
  }

  /** Includes unavailable items, unlike the inherited method. */
  override countItems(type?: CartType) {
    return (type ? this.getCartTypeToItemsMap()[type] : this.items).reduce((sum, item) => sum + getItemCount(item), 0);
  }
}

export function cartStore(services: Services): ShoppingListStore {
  return new ShoppingListStore(services, services.cartApi, 'cart');
}

export function inStoreListStore(services: Services): ShoppingListStore {
  return new ShoppingListStore(services, services.defaultListApi, 'list');
}
