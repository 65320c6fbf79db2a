import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../core/optimisticList';

const KEY = 'ownCart';
/** Beside an earlier one that has to come back. */
export const EARLIER = 'preModifyCart';
/** The cart of which the shopper knows that it is ordered: by himself, or because he was told. */
const KNOWN = 'knownCart';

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
  /** Another device has put this order in its place since. */
  order?: Id;
  /** The server's context has named that change: it does until somebody ends it. */
  isNamed?: boolean;
}

/** The shopper's own cart as this device saw it last, until it is known what became of it. It outlives the page. */
export class OwnCart {
  private latest: SeenCart | undefined;

  constructor(private readonly services: Services) {
    const { legacyStorage, rootScope } = services;
    window.addEventListener('pagehide', () => this.latest && legacyStorage.setItem(KEY, this.noted ?? this.latest));
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      this.latest = undefined;
      legacyStorage.removeItem(KEY);
    });
  }

  get seen() {
    const { auth, legacyStorage } = this.services;
    const seen = this.noted ?? this.latest ?? legacyStorage.getItem<SeenCart>(KEY);
    return seen && sameId(seen.shopper, auth.user?.id) ? seen : undefined;
  }

  /** Another page may know that an order has its place. */
  private get noted() {
    const kept = this.services.legacyStorage.getItem<SeenCart>(KEY);
    return kept?.order && kept.cart === this.latest?.cart ? kept : undefined;
  }

  /** Another shopper of this browser may have left one. */
  get hasEarlier() {
    const { auth, legacyStorage } = this.services;
    return sameId(legacyStorage.getItem<{ shopper?: Id }>(EARLIER)?.shopper, auth.user?.id);
  }

  /** It was ordered or emptied since, or an order has had its place. */
  get isReplaced() {
    const { seen, services } = this;
    const { serverState } = services.cartStoreService;
    return Boolean(
      serverState && !serverState.order && seen && (seen.order || seen.cart !== getCartInstanceId(serverState)),
    );
  }

  /** It stood on this page until now, and has gone without the shopper's doing. One of his pages tells him. */
  takeVanished() {
    const { isReplaced, latest, services } = this;
    const { legacyStorage } = services;
    if (!isReplaced || !latest || sameId(latest.cart, legacyStorage.getItem<Id>(KNOWN))) return undefined;
    legacyStorage.setItem(KNOWN, latest.cart);
    return latest;
  }

  /** Whoever orders it himself, here or at the hosted checkout, or empties it, is told on none of his pages. */
  endsHere(cart = this.latest?.cart ?? getCartInstanceId(this.services.cartStoreService.serverState)) {
    const { cartStoreService, legacyStorage } = this.services;
    if (!cartStoreService.serverState?.order) legacyStorage.setItem(KNOWN, cart);
  }

  /** Another device has put an order there. Whichever tab sees first what becomes of it tells the others. */
  noteOrder() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { order } = cartStoreService.fields ?? {};
    if (!order || !this.seen) return;
    const isNamed = Boolean(auth.getContext().isTemporaryModify);
    legacyStorage.setItem(KEY, { ...this.seen, order: order.id, isNamed });
    this.latest = undefined;
  }

  /** For each answer about the cart. */
  look(isSettled = false) {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { serverState } = cartStoreService;
    // Guests have no orders.
    if (!serverState || serverState.order || auth.isLoggingOut || auth.user?.status === 'trial') return;
    if (this.isReplaced && !isSettled) return;
    const { seen } = this;
    const now = { ...auth.getContext(), storeNumber: auth.getStore() ?? undefined };
    // The order's own store and way may be known for longer than it stands in the cart.
    const isOrders = now.isTemporaryModify && seen && !seen.context.isTemporaryModify;
    this.latest = {
      shopper: auth.user?.id,
      cart: getCartInstanceId(serverState),
      at: Date.now(),
      items: serverState.items,
      fields: cartStoreService.orderPreferences,
      context: isOrders ? seen.context : now,
    };
    if (isSettled) legacyStorage.setItem(KEY, this.latest);
  }
}
