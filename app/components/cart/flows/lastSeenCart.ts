import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../core/optimisticList';

const KEY = 'ownCart';
/** Storage key of the details of `CartBackup`. */
export const BACKUP_KEY = 'preModifyCart';
/** Storage key: ID of the last cart whose end the shopper knows about, because he has ended it or read the message. */
const KNOWN_CART_KEY = 'knownCart';

export interface CartSnapshot {
  shopper?: Id;
  cart: string | null;
  /** Timestamp in milliseconds. */
  at: number;
  items: readonly CartItem[];
  /** Preferences for the whole cart, such as comment and tip. */
  fields: Partial<ShoppingList>;
  /** Store and shopping mode. */
  context: UserContext;
  /** ID of the order with which another device has replaced the cart. */
  order?: Id;
  /** True if the server's context has named that edit, as it does until the edit is ended. */
  isNamed?: boolean;
}

/**
 * Persisted snapshot of the regular cart as last seen on this device. Kept after the cart was replaced, until the cause
 * is known.
 */
export class LastSeenCart {
  private latest: CartSnapshot | undefined;

  constructor(private readonly services: Services) {
    const { legacyStorage, rootScope } = services;
    window.addEventListener(
      'pagehide',
      () => this.latest && legacyStorage.setItem(KEY, this.replacedSnapshot ?? this.latest),
    );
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

  /** The stored snapshot, if another page has noted that an order has replaced the cart. */
  private get replacedSnapshot() {
    const stored = this.services.legacyStorage.getItem<CartSnapshot>(KEY);
    return stored?.order && stored.cart === this.latest?.cart ? stored : undefined;
  }

  /** True if this shopper has a `CartBackup`. Another shopper of the browser may have one, too. */
  get hasBackup() {
    const { auth, legacyStorage } = this.services;
    return sameId(legacyStorage.getItem<{ shopper?: Id }>(BACKUP_KEY)?.shopper, auth.user?.id);
  }

  /** True if the cart was ordered, emptied or replaced by an order since the snapshot. */
  get isOutdated() {
    const { snapshot, services } = this;
    const { serverState } = services.cartStoreService;
    return Boolean(
      serverState &&
        !serverState.order &&
        snapshot &&
        (snapshot.order || snapshot.cart !== getCartInstanceId(serverState)),
    );
  }

  /**
   * Returns the cart shown on this page if another device has ended it. Only one tab gets it, so that the shopper reads
   * one message.
   */
  takeReplacedCart() {
    const { isOutdated, latest, services } = this;
    const { legacyStorage } = services;
    if (!isOutdated || !latest || sameId(latest.cart, legacyStorage.getItem<Id>(KNOWN_CART_KEY))) return undefined;
    legacyStorage.setItem(KNOWN_CART_KEY, latest.cart);
    return latest;
  }

  /** Call when the shopper orders or empties the cart himself, so that no page reports its end. */
  markEndedHere(cart = this.latest?.cart ?? getCartInstanceId(this.services.cartStoreService.serverState)) {
    const { cartStoreService, legacyStorage } = this.services;
    if (!cartStoreService.serverState?.order) legacyStorage.setItem(KNOWN_CART_KEY, cart);
  }

  /** Stores that another device has replaced the cart with an order. Other tabs read this, too. */
  storeReplacingOrder() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { order } = cartStoreService.fields ?? {};
    if (!order || !this.snapshot) return;
    const isNamed = Boolean(auth.getContext().isTemporaryModify);
    legacyStorage.setItem(KEY, { ...this.snapshot, order: order.id, isNamed });
    this.latest = undefined;
  }

  /** Call after each cart response. An outdated snapshot is kept until `isSettled`. */
  update(isSettled = false) {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { serverState } = cartStoreService;
    // Guests have no orders.
    if (!serverState || serverState.order || auth.isLoggingOut || auth.user?.status === 'trial') return;
    if (this.isOutdated && !isSettled) return;
    const { snapshot } = this;
    const now = { ...auth.getContext(), storeNumber: auth.getStore() ?? undefined };
    // The context may be that of an edited order for a moment after the order has left the cart.
    const isOrderContext = now.isTemporaryModify && snapshot && !snapshot.context.isTemporaryModify;
    this.latest = {
      shopper: auth.user?.id,
      cart: getCartInstanceId(serverState),
      at: Date.now(),
      items: serverState.items,
      fields: cartStoreService.orderPreferences,
      context: isOrderContext ? snapshot.context : now,
    };
    if (isSettled) legacyStorage.setItem(KEY, this.latest);
  }
}
