import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';

const KEY = 'leftBehind';

/** What pages have changed in the shopper's cart before they knew that an order had its place. It outlives them. */
export class LeftBehind {
  constructor(private readonly services: Services) {}

  get items(): readonly CartItem[] {
    const { auth, legacyStorage } = this.services;
    const left = legacyStorage.getItem<{ shopper?: Id; items: CartItem[] }>(KEY);
    return left && sameId(left.shopper, auth.user?.id) ? left.items : [];
  }

  add(items: readonly CartItem[]) {
    if (!items.length) return;
    const others = this.items.filter((item) => !items.some((other) => isItemMatching(other, item)));
    this.services.legacyStorage.setItem(KEY, { shopper: this.services.auth.user?.id, items: [...others, ...items] });
  }

  take() {
    const { items } = this;
    if (items.length) this.services.legacyStorage.removeItem(KEY);
    return items;
  }
}
