import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { OrderListItem } from '../../../shared/records/order';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { isItemMatching } from '../core/cartItems';
import { MAX_RESPONSE_TIME } from '../core/cartLock';
import { sendByBisection } from '../core/sendByBisection';
import { BACKUP_KEY, LastSeenCart, type CartSnapshot } from './lastSeenCart';

const CONTEXT = 'preModifyContext';
const ITEMS = 'preModifyCartItems';

interface BackupDetails {
  /** Whose cart it was. Nobody else who shops in this browser gets anything of it. */
  shopper?: Id;
  /** An order has taken its place, as far as anybody knows. */
  isAway: boolean;
  /** When this device saw it last: in milliseconds. */
  at: number;
  /** What was chosen for the whole cart. */
  fields: Partial<ShoppingList>;
  /** The placed order that has its place by now. */
  order?: Id;
  /** The orders that were placed before. */
  placed?: readonly Id[];
}

/** The clocks of server and device may differ by as much. */
const CLOCK_TOLERANCE = 60_000;

/** What the shopper had before a placed order took his cart's place. It outlives the page. */
export class CartBackup {
  constructor(private readonly services: Services) {}

  /** As this device has seen it last, unless newer goods are given. */
  store(rest: Partial<BackupDetails>, items?: readonly CartItem[]) {
    const { get, legacyStorage } = this.services;
    const { snapshot } = get(LastSeenCart);
    if (!snapshot) return;
    const { at, context, fields, order, shopper } = snapshot;
    const goods = (items ?? snapshot.items).filter(({ quantity }) => quantity > 0);
    legacyStorage.setItem(CONTEXT, context);
    legacyStorage.setItem(ITEMS, goods);
    legacyStorage.setItem(BACKUP_KEY, { shopper, at, fields, order, ...rest });
  }

  /** This device brings it back, also when another one has put the order there. */
  storeIfMissing() {
    if (!this.exists) this.store({ isAway: true });
  }

  /** Another device has changed an order, and may have been put away without bringing the cart back. */
  async detectLostCart() {
    const { auth, cartStoreService: cart, get } = this.services;
    const { isOutdated, snapshot } = get(LastSeenCart);
    if (!isOutdated || !snapshot || this.exists) return;
    const isEnded = !auth.getContext().isTemporaryModify;
    const isMissing = snapshot.order && snapshot.items.length && !cart.countItems();
    const isLost = isEnded ? isMissing && !(await this.wasRestored(snapshot)) : !snapshot.context.isTemporaryModify;
    if (isLost) this.storeIfMissing();
    // Then store and way are back already.
    if (isEnded && snapshot.isNamed) this.removeContext();
  }

  /** Whoever has ordered of it had it back: what he left out isn't lost. */
  private async wasRestored({ at, items, order }: CartSnapshot) {
    const ordered = await this.fetchOrderedItems({ at }, order);
    return ordered.some((line) => items.some((item) => isItemMatching(line, item)));
  }

  /** What the shopper has ordered of it since then, on another device, isn't wanted again. */
  async removeOrderedItems() {
    const { items, details } = this;
    if (!items?.length || !details) return;
    const ordered = await this.fetchOrderedItems(details);
    const left = items.filter((item) => !ordered.some((line) => isItemMatching(line, item)));
    if (left.length === items.length) return;
    this.services.legacyStorage.setItem(ITEMS, left);
    this.services.legacyStorage.setItem(BACKUP_KEY, { ...details, fields: {} });
  }

  /** What the shopper has ordered since then, apart from an order that was only changed. */
  async fetchOrderedItems({ at, placed }: Pick<BackupDetails, 'at' | 'placed'>, changed?: Id) {
    const orders = this.services.get(Orders);
    const isNewer = ({ id, timestamp = '' }: OrderListItem) =>
      placed ? !placed.some((one) => sameId(one, id)) : Date.parse(timestamp) > at - CLOCK_TOLERANCE;
    const newer = (await orders.fetchLatest()).filter((one) => isNewer(one) && !sameId(one.id, changed));
    const found = await Promise.all(newer.map(({ id }) => orders.fetch(id, true)));
    return found.flatMap(({ order_items }) => order_items);
  }

  /** What was changed before it was known to be away. */
  mergeItems(items: readonly CartItem[]) {
    const known = this.items?.filter((item) => !items.some((other) => isItemMatching(other, item)));
    if (known) this.services.legacyStorage.setItem(ITEMS, [...known, ...items.filter(({ quantity }) => quantity > 0)]);
  }

  /** An order has its place. The answer that would have told it may have been lost, and another one may follow. */
  markReplaced() {
    const { cartStoreService: cart, get, legacyStorage } = this.services;
    if (this.exists) legacyStorage.setItem(BACKUP_KEY, { ...this.details, isAway: true, order: cart.fields?.order?.id });
    else get(LastSeenCart).storeReplacingOrder();
  }

  private get details() {
    const { auth, legacyStorage } = this.services;
    const rest = legacyStorage.getItem<BackupDetails>(BACKUP_KEY);
    return sameId(rest?.shopper, auth.user?.id) ? rest : null;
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

  /** The placed order that took its place. */
  get order() {
    return this.details?.order;
  }

  get isReplaced() {
    return this.details?.isAway === true;
  }

  /** No order has taken its place, and none will. */
  get isObsolete() {
    return !this.isReplaced && Date.now() - (this.details?.at ?? 0) > MAX_RESPONSE_TIME;
  }

  get exists() {
    return Boolean(this.context || this.items);
  }

  /** The goods come back with notes and choices. What the shopper has put into the cart since then may stay. */
  async restore(own: ShoppingList, isAlone = false) {
    const { cartApi, cartStoreService: cart } = this.services;
    const { fields, items } = this;
    cart.applyServerState(own);
    if (cart.fields?.order) throw new Error('The order has not left the cart');
    if (!items) return own;
    const isInCart = (item: CartItem) => cart.items.some((line) => line.quantity > 0 && isItemMatching(line, item));
    const others = isAlone ? cart.items.filter((line) => !items.some((item) => isItemMatching(line, item))) : [];
    const lines = [
      ...others.map((item) => ({ ...item, quantity: 0 })),
      ...items.filter((item) => isAlone || !isInCart(item)),
    ];
    // What the shopper has chosen for it since then stays, on whichever device. An empty note may be nobody's choice.
    const { orderPreferences } = cart;
    const comment = orderPreferences.comment || fields.comment;
    const all = { ...fields, ...(orderPreferences.tip_total && { tip_percent: null }), ...orderPreferences, comment };
    const parts = [{ fields: all, changes: [] }, ...lines.map((item) => ({ item, changes: [] }))];
    const isRestored = await sendByBisection(parts, cartApi).catch(async (failure) => {
      // Only the answer may have been lost. What the shopper takes out from now on must not come back.
      cart.applyServerState(await cartApi.get(true));
      if (!items.every(isInCart)) throw failure;
      return true;
    });
    if (!isRestored) throw new Error('The earlier cart can not be brought back');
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
    // It waits for its own shopper, who may have to sign in again first.
    if (!this.details) return;
    legacyStorage.removeItem(key);
    if (!this.exists) legacyStorage.removeItem(BACKUP_KEY);
  }
}
