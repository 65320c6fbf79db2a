import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';

const KEY = 'leftBehind';

interface Left {
  shopper?: Id;
  items: readonly CartItem[];
  /** When the cart that they were changed in was seen last: in milliseconds. */
  at?: number;
}

/** What pages have changed in the shopper's cart before they knew that an order had its place. It outlives them. */
export class LeftBehind {
  constructor(private readonly services: Services) {}

  private get left(): Left {
    const { auth, legacyStorage } = this.services;
    const left = legacyStorage.getItem<Left>(KEY);
    return left && sameId(left.shopper, auth.user?.id) ? left : { items: [] };
  }

  get items() {
    return this.left.items;
  }

  get at() {
    return this.left.at;
  }

  add(items: readonly CartItem[], at?: number) {
    if (!items.length) return;
    const { auth, legacyStorage } = this.services;
    const others = this.itemsBeside(items);
    legacyStorage.setItem(KEY, { shopper: auth.user?.id, items: [...others, ...items], at: this.at ?? at });
  }

  private itemsBeside(items: readonly CartItem[]) {
    return this.items.filter((item) => !items.some((other) => isItemMatching(other, item)));
  }

  /** He has changed these in his own cart since. */
  forget(items: readonly CartItem[]) {
    const { left } = this;
    const others = this.itemsBeside(items);
    if (others.length === left.items.length) return;
    const { legacyStorage } = this.services;
    if (others.length) legacyStorage.setItem(KEY, { ...left, items: others });
    else legacyStorage.removeItem(KEY);
  }

  take() {
    const { items } = this;
    if (items.length) this.services.legacyStorage.removeItem(KEY);
    return items;
  }
}
