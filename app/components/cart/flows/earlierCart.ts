import { runInAction } from 'mobx';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { productOf } from '../core/cartItems';

const CONTEXT = 'preModifyContext';
const ITEMS = 'preModifyCartItems';
/** Whose cart it was, and what else was chosen for it. */
const REST = 'preModifyCart';

type Rest = Pick<ShoppingList, 'comment' | 'leave_unattended' | 'tip_percent' | 'tip_total'> & { shopper: Id };

/** What the shopper had before a placed order took his cart's place. It outlives the page. */
export class EarlierCart {
  constructor(private readonly services: Services) {}

  keep() {
    const { auth, cartStoreService: cart, legacyStorage } = this.services;
    const { comment, leave_unattended, tip_percent, tip_total } = cart.fields ?? {};
    legacyStorage.setItem(CONTEXT, { ...auth.getContext(), storeNumber: auth.getStore() });
    legacyStorage.setItem(
      ITEMS,
      cart.items.filter(({ quantity }) => quantity > 0),
    );
    legacyStorage.setItem(REST, { shopper: auth.user?.id, comment, leave_unattended, tip_percent, tip_total });
  }

  get context() {
    return this.read<UserContext>(CONTEXT);
  }

  get items() {
    return this.read<CartItem[]>(ITEMS);
  }

  get isKept() {
    return Boolean(this.context || this.items);
  }

  forgetContext() {
    this.forget(CONTEXT);
  }

  forgetGoods() {
    this.forget(ITEMS);
  }

  private forget(key: string) {
    const { legacyStorage } = this.services;
    legacyStorage.removeItem(key);
    if (!this.isKept) legacyStorage.removeItem(REST);
  }

  /** Nobody else who shops in this browser gets anything of it. */
  private read<Value>(key: string) {
    const { auth, legacyStorage } = this.services;
    const { shopper } = legacyStorage.getItem<Rest>(REST) ?? {};
    return sameId(shopper, auth.user?.id) ? legacyStorage.getItem<Value>(key) : null;
  }

  /** From now on the goods are changes of the cart, which sees to it that they reach the server. */
  putBack() {
    const { cartStoreService: cart, legacyStorage } = this.services;
    const { items } = this;
    if (!items) return;
    const { shopper: _, ...rest } = legacyStorage.getItem<Rest>(REST) ?? {};
    runInAction(() => {
      for (const item of items) this.putItemBack(item);
      cart.updateFields(Object.fromEntries(Object.entries(rest).filter(([, value]) => value)));
    });
    this.forgetGoods();
  }

  /** What was put into the cart meanwhile stays. */
  private putItemBack({ allow_substitutions, comment, product_config, quantity, ...item }: CartItem) {
    const { cartStoreService: cart } = this.services;
    const product = productOf({ ...item, product_config, quantity });
    const options = product_config?.options;
    cart.updateItemQuantity(product, quantity + (cart.getItem(product, options)?.quantity ?? 0), options);
    const line = cart.getItem(product, options);
    if (!line) return;
    if (comment) cart.updateItemComment(line, comment);
    if (allow_substitutions !== undefined) cart.updateItemAllowSubstitutions(line, allow_substitutions);
  }
}
