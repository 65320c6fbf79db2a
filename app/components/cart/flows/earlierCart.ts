import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { OrderListItem } from '../../../shared/records/order';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { isItemMatching } from '../core/cartItems';
import { LATEST_ANSWER } from '../core/cartLock';
import { sendApart } from '../core/sendApart';
import { OwnCart } from './ownCart';

const CONTEXT = 'preModifyContext';
const ITEMS = 'preModifyCartItems';
const REST = 'preModifyCart';

interface Rest {
  /** Whose cart it was. Nobody else who shops in this browser gets anything of it. */
  shopper?: Id;
  /** An order has taken its place, as far as anybody knows. */
  isAway: boolean;
  /** When it was the cart, as far as this device knows: in milliseconds. */
  at: number;
  /** What was chosen for the whole cart. */
  fields: Partial<ShoppingList>;
  /** The placed order that has its place by now. */
  order?: Id;
  /** The orders that were placed before. */
  placed?: readonly Id[];
  /** Another device changes the order, and brings the cart back by itself unless it is put away. */
  isOthers?: boolean;
  /** The server's context names that change, until the other device has its own store and way back. */
  isNamed?: boolean;
}

/** The clocks of server and device may differ by as much. */
const MINUTE = 60_000;

/** What the shopper had before a placed order took his cart's place. It outlives the page. */
export class EarlierCart {
  constructor(private readonly services: Services) {}

  /** The shopper shops as he does now, unless another context is given. */
  keep(isAway: boolean, more: Partial<Rest> = {}, context: UserContext | null = null) {
    const { auth, cartStoreService: cart, legacyStorage } = this.services;
    legacyStorage.setItem(CONTEXT, context ?? { ...auth.getContext(), storeNumber: auth.getStore() });
    this.keepGoods({ isAway, at: Date.now(), fields: cart.wishes, ...more }, cart.items);
  }

  /** Another device has put the order there: this one still knows what was there before. */
  keepReplaced(isOthers = false) {
    const { cartStoreService: cart, get, legacyStorage } = this.services;
    const { seen } = get(OwnCart);
    if (this.isOthers && !isOthers) legacyStorage.setItem(REST, { ...this.rest, isOthers });
    if (this.isKept || !seen || (isOthers && !seen.items.length)) return;
    legacyStorage.setItem(CONTEXT, seen.context);
    const order = cart.fields?.order?.id;
    this.keepGoods({ isAway: true, at: seen.at, fields: seen.fields, order, isOthers }, seen.items);
  }

  /** An order that had its place was placed on another device, which was put away without bringing the cart back. */
  async findLost() {
    const { auth, get, legacyStorage, userApi } = this.services;
    const own = get(OwnCart);
    const { replaced } = own;
    if (!replaced || this.isKept) return;
    const { context } = await userApi.user.get();
    own.replaced = undefined;
    if (!context?.isTemporaryModify || !sameId(replaced.shopper, auth.user?.id)) return;
    legacyStorage.setItem(CONTEXT, replaced.context);
    this.keepGoods({ isAway: true, at: replaced.at, fields: replaced.fields }, replaced.items);
  }

  private keepGoods(rest: Rest, items: readonly CartItem[]) {
    const { auth, legacyStorage } = this.services;
    legacyStorage.setItem(
      ITEMS,
      items.filter(({ quantity }) => quantity > 0),
    );
    legacyStorage.setItem(REST, { ...rest, shopper: auth.user?.id });
  }

  /** What the shopper has ordered of it since then, on another device, isn't wanted again. */
  async forgetOrdered() {
    const { items, rest } = this;
    if (!items?.length || !rest) return;
    const ordered = await this.fetchOrdered(rest);
    const left = items.filter((item) => !ordered.some((line) => isItemMatching(line, item)));
    if (left.length === items.length) return;
    this.services.legacyStorage.setItem(ITEMS, left);
    this.services.legacyStorage.setItem(REST, { ...rest, fields: {} });
  }

  /** What the shopper has ordered since then. */
  async fetchOrdered({ at, placed }: Pick<Rest, 'at' | 'placed'>) {
    const orders = this.services.get(Orders);
    const isNewer = ({ id, timestamp = '' }: OrderListItem) =>
      placed ? !placed.some((one) => sameId(one, id)) : Date.parse(timestamp) > at - MINUTE;
    const newer = (await orders.fetchLatest()).filter(isNewer);
    const found = await Promise.all(newer.map(({ id }) => orders.fetch(id, true)));
    return found.flatMap(({ order_items }) => order_items);
  }

  /** What was changed before it was known to be away. */
  add(items: readonly CartItem[]) {
    const known = this.items?.filter((item) => !items.some((other) => isItemMatching(other, item)));
    if (known) this.services.legacyStorage.setItem(ITEMS, [...known, ...items.filter(({ quantity }) => quantity > 0)]);
  }

  /** An order has its place. The answer that would have told it may have been lost, and another one may follow. */
  goesAway() {
    const { isKept, rest } = this;
    const order = this.services.cartStoreService.fields?.order?.id;
    if (isKept && !(rest?.isAway && sameId(rest.order, order)))
      this.services.legacyStorage.setItem(REST, { ...rest, isAway: true, order });
  }

  private get rest() {
    const { auth, legacyStorage } = this.services;
    const rest = legacyStorage.getItem<Rest>(REST);
    return sameId(rest?.shopper, auth.user?.id) ? rest : null;
  }

  private read<Value>(key: string) {
    return this.rest && this.services.legacyStorage.getItem<Value>(key);
  }

  get context() {
    return this.read<UserContext>(CONTEXT);
  }

  get items() {
    return this.read<CartItem[]>(ITEMS);
  }

  get fields() {
    return this.rest?.fields ?? {};
  }

  /** The placed order that took its place. */
  get order() {
    return this.rest?.order;
  }

  get isAway() {
    return this.rest?.isAway === true;
  }

  /** Once the context is known in which another device changes the order. */
  noteContext() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const isNamed = Boolean(auth.getContext().isTemporaryModify);
    if (this.isOthers && cartStoreService.fields?.order) legacyStorage.setItem(REST, { ...this.rest, isNamed });
  }

  get isNamed() {
    return this.isOthers && this.rest?.isNamed === true;
  }

  private get isOthers() {
    return this.rest?.isOthers === true;
  }

  /** The other device has seen to it. Which goods it has put there since is its own affair. */
  get isBroughtBack() {
    return this.isOthers && this.services.cartStoreService.items.some(({ quantity }) => quantity > 0);
  }

  /** No order has taken its place, and none will. */
  get isOutdated() {
    return !this.isAway && Date.now() - (this.rest?.at ?? 0) > LATEST_ANSWER;
  }

  get isKept() {
    return Boolean(this.context || this.items);
  }

  /** The goods come back with notes and choices. What the shopper has put into the cart since then may stay. */
  async comeBack(own: ShoppingList, isAlone = false) {
    const { cartApi, cartStoreService: cart } = this.services;
    const { fields, items } = this;
    cart.take(own);
    if (cart.fields?.order) throw new Error('The order has not left the cart');
    if (!items) return own;
    const isThere = (item: CartItem) => cart.items.some((line) => line.quantity > 0 && isItemMatching(line, item));
    const others = isAlone ? cart.items.filter((line) => !items.some((item) => isItemMatching(line, item))) : [];
    const lines = [
      ...others.map((item) => ({ ...item, quantity: 0 })),
      ...items.filter((item) => isAlone || !isThere(item)),
    ];
    // What the shopper has chosen for it since then stays, on whichever device. An empty note may be nobody's choice.
    const { wishes } = cart;
    const comment = wishes.comment || fields.comment;
    const all = { ...fields, ...(wishes.tip_total && { tip_percent: null }), ...wishes, comment };
    const parts = [{ fields: all, changes: [] }, ...lines.map((item) => ({ item, changes: [] }))];
    const isBrought = await sendApart(parts, cartApi).catch(async (failure) => {
      // Only the answer may have been lost. What the shopper takes out from now on must not come back.
      cart.take(await cartApi.get(true));
      if (!items.every(isThere)) throw failure;
      return true;
    });
    if (!isBrought) throw new Error('The earlier cart can not be brought back');
    this.forgetGoods();
    return cartApi.get(true);
  }

  forgetContext() {
    this.remove(CONTEXT);
  }

  forgetGoods() {
    this.remove(ITEMS);
  }

  forget() {
    this.forgetContext();
    this.forgetGoods();
  }

  private remove(key: string) {
    const { legacyStorage } = this.services;
    // It waits for its own shopper, who may have to sign in again first.
    if (!this.rest) return;
    legacyStorage.removeItem(key);
    if (!this.isKept) legacyStorage.removeItem(REST);
  }
}
