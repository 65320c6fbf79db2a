import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { idOf } from '../core/optimisticList';

const KEY = 'ownCart';

export interface SeenCart {
  shopper?: Id;
  cart: string | null;
  /** In milliseconds. */
  at: number;
  items: readonly CartItem[];
  /** What was chosen for the whole cart. */
  fields: Partial<ShoppingList>;
  /** Where and how he shopped for it. */
  context: UserContext;
}

/** The shopper's own cart as this device saw it last: another one may put an order in its place. It outlives the page. */
export class OwnCart {
  private latest: SeenCart | undefined;
  /** It was ordered or emptied since, or an order has had its place. */
  replaced: SeenCart | undefined;

  constructor(private readonly services: Services) {
    const { legacyStorage, rootScope } = services;
    window.addEventListener('pagehide', () => this.latest && legacyStorage.setItem(KEY, this.latest));
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      this.latest = this.replaced = undefined;
      legacyStorage.removeItem(KEY);
    });
  }

  get seen() {
    const { auth, legacyStorage } = this.services;
    const seen = this.latest ?? legacyStorage.getItem<SeenCart>(KEY);
    return seen && sameId(seen.shopper, auth.user?.id) ? seen : undefined;
  }

  /** For each answer about the cart. */
  look() {
    const { auth, cartStoreService } = this.services;
    const { saved } = cartStoreService;
    // Guests have no orders.
    if (!saved || saved.order || auth.isLoggingOut || auth.user?.status === 'trial') return;
    const cart = idOf(saved);
    const { seen } = this;
    if (seen && seen.cart !== cart && !seen.context.isTemporaryModify) this.replaced = seen;
    const now = { ...auth.getContext(), storeNumber: auth.getStore() ?? undefined };
    // The order's own store and way may be known for longer than it stands in the cart.
    const isOrders = now.isTemporaryModify && seen && !seen.context.isTemporaryModify;
    this.latest = {
      shopper: auth.user?.id,
      cart,
      at: Date.now(),
      items: saved.items,
      fields: cartStoreService.wishes,
      context: isOrders ? seen.context : now,
    };
  }
}
