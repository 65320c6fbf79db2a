import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { OrderListItem } from '../../../shared/records/order';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { isItemMatching } from '../core/cartItems';
import { MAX_RESPONSE_TIME } from '../core/cartLock';
import { sendByBisection } from '../core/sendByBisection';
import { BACKUP_KEY, type CartSnapshot, LastSeenCart } from './lastSeenCart';

const CONTEXT = 'preModifyContext';
const ITEMS = 'preModifyCartItems';

interface BackupDetails {
  /** The cart must not be restored for another shopper of the same browser. */
  shopper?: Id;
  /** True once an order is known to have replaced the cart. */
  isAway: boolean;
  /** Timestamp at which this device last saw the cart, in milliseconds. */
  at: number;
  /** Preferences for the whole cart, such as comment and tip. */
  fields: Partial<ShoppingList>;
  /** ID of the order that has replaced the cart. */
  order?: Id;
  /** IDs of all orders placed before the edit. */
  placed?: readonly Id[];
}

/** Tolerated difference between the clocks of server and device, in milliseconds. */
const CLOCK_TOLERANCE = 60_000;

/** Persisted copy of the regular cart while a placed order is in the cart. */
export class CartBackup {
  constructor(private readonly services: Services) {}

  /** Stores the cart as last seen on this device, with newer items if given. */
  store(details: Partial<BackupDetails>, items?: readonly CartItem[]) {
    const { get, legacyStorage } = this.services;
    const { snapshot } = get(LastSeenCart);
    if (!snapshot) return;
    const { at, context, fields, order, shopper } = snapshot;
    const storedItems = (items ?? snapshot.items).filter(({ quantity }) => quantity > 0);
    legacyStorage.setItem(CONTEXT, context);
    legacyStorage.setItem(ITEMS, storedItems);
    legacyStorage.setItem(BACKUP_KEY, { shopper, at, fields, order, ...details });
  }

  /** Makes this device restore the cart, even if another one has started the edit. */
  storeIfMissing() {
    if (!this.exists) this.store({ isAway: true });
  }

  /**
   * Stores the last seen cart if another device has edited an order and seems to have stopped without restoring the
   * cart.
   */
  async detectLostCart() {
    const { auth, cartStoreService: cart, get } = this.services;
    const { isOutdated, snapshot } = get(LastSeenCart);
    if (!isOutdated || !snapshot || this.exists) return;
    const isEnded = !auth.getContext().isTemporaryModify;
    const isMissing = snapshot.order && snapshot.items.length && !cart.countItems();
    const isLost = isEnded ? isMissing && !(await this.wasRestored(snapshot)) : !snapshot.context.isTemporaryModify;
    if (isLost) this.storeIfMissing();
    // Store and shopping mode are restored already.
    if (isEnded && snapshot.isNamed) this.removeContext();
  }

  /**
   * True if some of the items have been ordered since: then the cart had been restored, and the shopper has removed the
   * rest.
   */
  private async wasRestored({ at, items, order }: CartSnapshot) {
    const ordered = await this.fetchOrderedItems({ at }, order);
    return ordered.some((line) => items.some((item) => isItemMatching(line, item)));
  }

  /** Removes items that another device has ordered since. */
  async removeOrderedItems() {
    const { items, details } = this;
    if (!items?.length || !details) return;
    const ordered = await this.fetchOrderedItems(details);
    const remaining = items.filter((item) => !ordered.some((line) => isItemMatching(line, item)));
    if (remaining.length === items.length) return;
    this.services.legacyStorage.setItem(ITEMS, remaining);
    this.services.legacyStorage.setItem(BACKUP_KEY, { ...details, fields: {} });
  }

  /** Fetches the lines of all orders placed since `at`, except the edited order `changed`. */
  async fetchOrderedItems({ at, placed }: Pick<BackupDetails, 'at' | 'placed'>, changed?: Id) {
    const orders = this.services.get(Orders);
    const isNewer = ({ id, timestamp = '' }: OrderListItem) =>
      placed ? !placed.some((one) => sameId(one, id)) : Date.parse(timestamp) > at - CLOCK_TOLERANCE;
    const newer = (await orders.fetchLatest()).filter((one) => isNewer(one) && !sameId(one.id, changed));
    const found = await Promise.all(newer.map(({ id }) => orders.fetch(id, true)));
    return found.flatMap(({ order_items }) => order_items);
  }

  /** Adds changes that were made before this page knew that the cart was replaced. */
  mergeItems(items: readonly CartItem[]) {
    const unchanged = this.items?.filter((item) => !items.some((other) => isItemMatching(other, item)));
    if (unchanged)
      this.services.legacyStorage.setItem(ITEMS, [...unchanged, ...items.filter(({ quantity }) => quantity > 0)]);
  }

  /**
   * Records that an order has replaced the cart. Repeated calls are expected: a response may be lost, and another order
   * may follow.
   */
  markReplaced() {
    const { cartStoreService: cart, get, legacyStorage } = this.services;
    if (this.exists)
      legacyStorage.setItem(BACKUP_KEY, { ...this.details, isAway: true, order: cart.fields?.order?.id });
    else get(LastSeenCart).storeReplacingOrder();
  }

  private get details() {
    const { auth, legacyStorage } = this.services;
    const details = legacyStorage.getItem<BackupDetails>(BACKUP_KEY);
    return sameId(details?.shopper, auth.user?.id) ? details : null;
  }

  private read<Value>(key: string) {
    return this.details && this.services.legacyStorage.getItem<Value>(key);
  }

  get context() {
    return this.read<UserContext>(CONTEXT);
  }

  get items() {
    return this.read<CartItem[]>(ITEMS);
  }

  get fields() {
    return this.details?.fields ?? {};
  }

  /** ID of the order that has replaced the cart. */
  get order() {
    return this.details?.order;
  }

  get isReplaced() {
    return this.details?.isAway === true;
  }

  /** True if no order has replaced the cart, and no pending request can do so any more. */
  get isObsolete() {
    return !this.isReplaced && Date.now() - (this.details?.at ?? 0) > MAX_RESPONSE_TIME;
  }

  get exists() {
    return Boolean(this.context || this.items);
  }

  /**
   * Adds the stored items and preferences to the `own` cart and returns the result. With `removesOthers`, items that
   * were added since are removed.
   */
  async restore(own: ShoppingList, removesOthers = false) {
    const { cartApi, cartStoreService: cart } = this.services;
    const { fields, items } = this;
    cart.applyServerState(own);
    if (cart.fields?.order) throw new Error('The cart still contains the placed order');
    if (!items) return own;
    const isInCart = (item: CartItem) => cart.items.some((line) => line.quantity > 0 && isItemMatching(line, item));
    const others = removesOthers ? cart.items.filter((line) => !items.some((item) => isItemMatching(line, item))) : [];
    const lines = [
      ...others.map((item) => ({ ...item, quantity: 0 })),
      ...items.filter((item) => removesOthers || !isInCart(item)),
    ];
    // Newer preferences on the server win. An empty comment is the default, so it doesn't replace the stored one.
    const { orderPreferences } = cart;
    const comment = orderPreferences.comment || fields.comment;
    const all = { ...fields, ...(orderPreferences.tip_total && { tip_percent: null }), ...orderPreferences, comment };
    const parts = [{ fields: all, changes: [] }, ...lines.map((item) => ({ item, changes: [] }))];
    const isRestored = await sendByBisection(parts, cartApi).catch(async (failure) => {
      // Possibly only the response was lost. If all items have arrived the backup is deleted: items removed from now on
      // must not reappear.
      cart.applyServerState(await cartApi.get(true));
      if (!items.every(isInCart)) throw failure;
      return true;
    });
    if (!isRestored) throw new Error('The server rejected the items of the regular cart');
    this.removeItems();
    return cartApi.get(true);
  }

  removeContext() {
    this.removeKey(CONTEXT);
  }

  removeItems() {
    this.removeKey(ITEMS);
  }

  remove() {
    this.removeContext();
    this.removeItems();
  }

  private removeKey(key: string) {
    const { legacyStorage } = this.services;
    // The backup of another shopper is kept until he logs in again.
    if (!this.details) return;
    legacyStorage.removeItem(key);
    if (!this.exists) legacyStorage.removeItem(BACKUP_KEY);
  }
}
