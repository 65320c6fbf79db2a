import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';

const KEY = 'leftBehind';

interface StoredItems {
  shopper?: Id;
  items: readonly CartItem[];
  /** Timestamp at which their cart was last seen, in milliseconds. */
  at?: number;
}

/** Persisted changes to the regular cart that were made before the page knew that an order had replaced it. */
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

  /** Drops items that have been changed in the regular cart since. */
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
