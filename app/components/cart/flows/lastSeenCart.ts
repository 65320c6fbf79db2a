import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../core/optimisticList';

const KEY = 'ownCart';
/** Beside an earlier one that has to come back. */
export const BACKUP_KEY = 'preModifyCart';
/** The cart of which the shopper knows that it is ordered: by himself, or because he was told. */
const KNOWN_CART_KEY = 'knownCart';

export interface CartSnapshot {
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
export class LastSeenCart {
  private latest: CartSnapshot | undefined;

  constructor(private readonly services: Services) {
    const { legacyStorage, rootScope } = services;
    window.addEventListener('pagehide', () => this.latest && legacyStorage.setItem(KEY, this.replacedSnapshot ?? this.latest));
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      this.latest = undefined;
      legacyStorage.removeItem(KEY);
    });
  }

  get snapshot() {
    const { auth, legacyStorage } = this.services;
    const seen = this.replacedSnapshot ?? this.latest ?? legacyStorage.getItem<CartSnapshot>(KEY);
    return seen && sameId(seen.shopper, auth.user?.id) ? seen : undefined;
  }

  /** Another page may know that an order has its place. */
  private get replacedSnapshot() {
    const kept = this.services.legacyStorage.getItem<CartSnapshot>(KEY);
    return kept?.order && kept.cart === this.latest?.cart ? kept : undefined;
  }

  /** Another shopper of this browser may have left one. */
  get hasBackup() {
    const { auth, legacyStorage } = this.services;
    return sameId(legacyStorage.getItem<{ shopper?: Id }>(BACKUP_KEY)?.shopper, auth.user?.id);
  }

  /** It was ordered or emptied since, or an order has had its place. */
  get isOutdated() {
    const { snapshot, services } = this;
    const { serverState } = services.cartStoreService;
    return Boolean(
      serverState && !serverState.order && snapshot && (snapshot.order || snapshot.cart !== getCartInstanceId(serverState)),
    );
  }

  /** It stood on this page until now, and has gone without the shopper's doing. One of his pages tells him. */
  takeReplacedCart() {
    const { isOutdated, latest, services } = this;
    const { legacyStorage } = services;
    if (!isOutdated || !latest || sameId(latest.cart, legacyStorage.getItem<Id>(KNOWN_CART_KEY))) return undefined;
    legacyStorage.setItem(KNOWN_CART_KEY, latest.cart);
    return latest;
  }

  /** Whoever orders it himself, here or at the hosted checkout, or empties it, is told on none of his pages. */
  markEndedHere(cart = this.latest?.cart ?? getCartInstanceId(this.services.cartStoreService.serverState)) {
    const { cartStoreService, legacyStorage } = this.services;
    if (!cartStoreService.serverState?.order) legacyStorage.setItem(KNOWN_CART_KEY, cart);
  }

  /** Another device has put an order there. Whichever tab sees first what becomes of it tells the others. */
  storeReplacingOrder() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { order } = cartStoreService.fields ?? {};
    if (!order || !this.snapshot) return;
    const isNamed = Boolean(auth.getContext().isTemporaryModify);
    legacyStorage.setItem(KEY, { ...this.snapshot, order: order.id, isNamed });
    this.latest = undefined;
  }

  /** For each answer about the cart. */
  update(isSettled = false) {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { serverState } = cartStoreService;
    // Guests have no orders.
    if (!serverState || serverState.order || auth.isLoggingOut || auth.user?.status === 'trial') return;
    if (this.isOutdated && !isSettled) return;
    const { snapshot } = this;
    const now = { ...auth.getContext(), storeNumber: auth.getStore() ?? undefined };
    // The order's own store and way may be known for longer than it stands in the cart.
    const isOrders = now.isTemporaryModify && snapshot && !snapshot.context.isTemporaryModify;
    this.latest = {
      shopper: auth.user?.id,
      cart: getCartInstanceId(serverState),
      at: Date.now(),
      items: serverState.items,
      fields: cartStoreService.orderPreferences,
      context: isOrders ? snapshot.context : now,
    };
    if (isSettled) legacyStorage.setItem(KEY, this.latest);
  }
}
