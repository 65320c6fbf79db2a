import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';

const KEY = 'leftBehind';

interface StoredItems {
  shopper?: Id;
  items: readonly CartItem[];
  /** When the cart that they were changed in was seen last: in milliseconds. */
  at?: number;
}

/** What pages have changed in the shopper's cart before they knew that an order had its place. It outlives them. */
export class SetAsideItems {
  constructor(private readonly services: Services) {}

  private get stored(): StoredItems {
    const { auth, legacyStorage } = this.services;
    const left = legacyStorage.getItem<StoredItems>(KEY);
    return left && sameId(left.shopper, auth.user?.id) ? left : { items: [] };
  }

  get items() {
    return this.stored.items;
  }

  get at() {
    return this.stored.at;
  }

  add(items: readonly CartItem[], at?: number) {
    if (!items.length) return;
    const { auth, legacyStorage } = this.services;
    const others = this.itemsExcept(items);
    legacyStorage.setItem(KEY, { shopper: auth.user?.id, items: [...others, ...items], at: this.at ?? at });
  }

  private itemsExcept(items: readonly CartItem[]) {
    return this.items.filter((item) => !items.some((other) => isItemMatching(other, item)));
  }

  /** He has changed these in his own cart since. */
  discard(items: readonly CartItem[]) {
    const { stored } = this;
    const others = this.itemsExcept(items);
    if (others.length === stored.items.length) return;
    const { legacyStorage } = this.services;
    if (others.length) legacyStorage.setItem(KEY, { ...stored, items: others });
    else legacyStorage.removeItem(KEY);
  }

  take() {
    const { items } = this;
    if (items.length) this.services.legacyStorage.removeItem(KEY);
    return items;
  }
}
