import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';
import { LATEST_ANSWER } from '../core/cartLock';
import { sendApart } from '../core/sendApart';

const CONTEXT = 'preModifyContext';
const ITEMS = 'preModifyCartItems';
const REST = 'preModifyCart';

interface Rest {
  /** Whose cart it was. Nobody else who shops in this browser gets anything of it. */
  shopper?: Id;
  /** An order has taken its place, as far as anybody knows. */
  isAway: boolean;
  /** When it was kept, in milliseconds. */
  at: number;
  /** What was chosen for the whole cart. */
  fields: Partial<ShoppingList>;
}

/** What the shopper had before a placed order took his cart's place. It outlives the page. */
export class EarlierCart {
  constructor(private readonly services: Services) {}

  keep(isAway: boolean) {
    const { auth, cartStoreService: cart, legacyStorage } = this.services;
    legacyStorage.setItem(CONTEXT, { ...auth.getContext(), storeNumber: auth.getStore() });
    this.keepGoods(isAway, cart.items, cart.wishes);
  }

  /** Another device has put the order there: this page still knows the goods. */
  keepReplaced() {
    const { replaced } = this.services.cartStoreService;
    if (!this.isKept && replaced.length) this.keepGoods(true, replaced, {});
  }

  private keepGoods(isAway: boolean, items: readonly CartItem[], fields: Rest['fields']) {
    const { auth, legacyStorage } = this.services;
    legacyStorage.setItem(
      ITEMS,
      items.filter(({ quantity }) => quantity > 0),
    );
    legacyStorage.setItem(REST, { shopper: auth.user?.id, isAway, at: Date.now(), fields });
  }

  /** What was changed before it was known to be away. */
  add(items: readonly CartItem[]) {
    const known = this.items?.filter((item) => !items.some((other) => isItemMatching(other, item)));
    if (known) this.services.legacyStorage.setItem(ITEMS, [...known, ...items.filter(({ quantity }) => quantity > 0)]);
  }

  /** The answer that would have told it may have been lost. */
  goesAway() {
    if (this.isKept && !this.rest?.isAway) this.services.legacyStorage.setItem(REST, { ...this.rest, isAway: true });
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

  get isAway() {
    return this.rest?.isAway === true;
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
    const parts = [{ fields, changes: [] }, ...lines.map((item) => ({ item, changes: [] }))];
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
    legacyStorage.removeItem(key);
    if (!this.isKept) legacyStorage.removeItem(REST);
  }
}
