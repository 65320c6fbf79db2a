import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';
import type { SeenCart } from './ownCart';

const KEY = 'leftBehind';

interface Left {
  shopper?: Id;
  items: readonly CartItem[];
  /** The cart that they were changed in, as it was seen. */
  own?: SeenCart;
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

  get own() {
    return this.left.own;
  }

  add(items: readonly CartItem[], own?: SeenCart) {
    if (!items.length) return;
    const { auth, legacyStorage } = this.services;
    const others = this.items.filter((item) => !items.some((other) => isItemMatching(other, item)));
    legacyStorage.setItem(KEY, { shopper: auth.user?.id, items: [...others, ...items], own: this.own ?? own });
  }

  take() {
    const { items } = this;
    if (items.length) this.services.legacyStorage.removeItem(KEY);
    return items;
  }
}
