import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../core/optimisticList';

const SNAPSHOT_KEY = 'ownCart';
const BACKUP_KEY = 'preModifyCart';
const BACKUP_CONTEXT_KEY = 'preModifyContext';
const BACKUP_ITEMS_KEY = 'preModifyCartItems';
/** Storage key: ID of the last cart whose end the shopper knows about, because he has ended it or read the message. */
const KNOWN_CART_KEY = 'knownCart';

/**
 * Where the shopper's regular cart is, as far as this device knows:
 * - `current`: it is the cart. Each response updates the snapshot.
 * - `replaced`: a placed order has replaced it. The device that edits the order restores it.
 * - `backedUp`: a placed order is replacing it, or has. This device restores it once the order has left the cart.
 */
type RegularCartState = 'current' | 'replaced' | 'backedUp';

// Persisted: the property names are part of the storage format.

interface StoredCart {
  /** The cart must not be restored for another shopper of the same browser. */
  shopper?: Id;
  /** Timestamp at which this device last saw the cart, in milliseconds. */
  at: number;
  /** Preferences for the whole cart, such as comment and tip. */
  fields: Partial<ShoppingList>;
  /** Store of the order that has replaced the cart. */
  orderStore?: Id;
}

export interface CartSnapshot extends StoredCart {
  /** Instance ID. */
  cart: string | null;
  /** ID of the order that has replaced the cart. */
  order?: Id;
  items: readonly CartItem[];
  /** Store and shopping mode. */
  context: UserContext;
  /** True if the server's context has named the edit of `order`, as it does until the edit is ended. */
  isNamed?: boolean;
}

/** The items and the context have storage keys of their own, which are removed once they are restored. */
interface CartBackup extends StoredCart {
  /** Missing in backups of earlier versions. */
  cart?: string | null;
  /** False in unused backups of earlier versions, which are ignored. */
  isAway: boolean;
  /** IDs of the orders placed before the cart was last seen. Without them, the time `at` has to decide. */
  placed?: readonly Id[];
  /** Reserved timeslot, which the server releases when an order replaces the cart. */
  timeslot?: TimeslotEntry | null;
}

/** The shopper's regular cart as last seen on this device, persisted while a placed order is in the cart. */
export class RegularCart {
  /** Snapshot of this page. Persisted when the page unloads or an order replaces the cart. */
  private latest: CartSnapshot | undefined;

  constructor(private readonly services: Services) {
    const { legacyStorage, rootScope } = services;
    window.addEventListener(
      'pagehide',
      () => this.latest && legacyStorage.setItem(SNAPSHOT_KEY, this.replacedSnapshot ?? this.latest),
    );
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      this.latest = undefined;
      legacyStorage.removeItem(SNAPSHOT_KEY);
    });
  }

  get state(): RegularCartState {
    if (this.backup) return 'backedUp';
    return this.snapshot?.order ? 'replaced' : 'current';
  }

  /** For a cart without an order: true if the regular cart may have to be restored. */
  get isUnsettled() {
    return this.isOutdated || this.state === 'backedUp';
  }

  // Snapshot

  get snapshot() {
    const { auth, legacyStorage } = this.services;
    const seen = this.replacedSnapshot ?? this.latest ?? legacyStorage.getItem<CartSnapshot>(SNAPSHOT_KEY);
    return seen && sameId(seen.shopper, auth.user?.id) ? seen : undefined;
  }

  /** The stored snapshot, if another page has noted that an order has replaced the cart. */
  private get replacedSnapshot() {
    const stored = this.services.legacyStorage.getItem<CartSnapshot>(SNAPSHOT_KEY);
    return stored?.order && stored.cart === this.latest?.cart ? stored : undefined;
  }

  /** True if the cart was ordered, emptied or replaced by an order since the snapshot. */
  get isOutdated() {
    return this.isOlderCart(this.snapshot);
  }

  private isOlderCart(snapshot: CartSnapshot | undefined) {
    const { serverState } = this.services.cartStoreService;
    if (!serverState || serverState.order || !snapshot) return false;
    return Boolean(snapshot.order) || snapshot.cart !== getCartInstanceId(serverState);
  }

  /** Call after each cart response. An outdated snapshot is kept until `isSettled`. */
  update(isSettled = false) {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { serverState } = cartStoreService;
    // Guests have no orders.
    if (!serverState || serverState.order || auth.isLoggingOut || auth.user?.status === 'trial') return;
    const { snapshot } = this;
    if (this.isOlderCart(snapshot) && !isSettled) return;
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
    if (isSettled) legacyStorage.setItem(SNAPSHOT_KEY, this.latest);
  }

  // Messages about a cart that was ordered elsewhere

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

  // An order in the cart

  /** Call while the cart holds an order: `current` becomes `replaced`. */
  handleOrderInCart() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { backup, snapshot } = this;
    const { order } = cartStoreService.fields ?? {};
    if (!order) return;
    const orderStore = order.store_id;
    // Another order may have followed.
    if (backup) legacyStorage.setItem(BACKUP_KEY, { ...backup, orderStore });
    else if (snapshot) {
      const isNamed = Boolean(auth.getContext().isTemporaryModify);
      legacyStorage.setItem(SNAPSHOT_KEY, { ...snapshot, order: order.id, orderStore, isNamed });
      this.latest = undefined;
    }
  }

  /** Makes this device restore the cart: the state becomes `backedUp`. */
  backUp(details?: Pick<CartBackup, 'placed' | 'timeslot'>) {
    const { auth, cartStoreService, legacyStorage } = this.services;
    const { backup, snapshot } = this;
    if (backup || !snapshot) return;
    const { at, cart, context, fields, isNamed, items, shopper } = snapshot;
    const orderStore = cartStoreService.fields?.order?.store_id ?? snapshot.orderStore;
    // Another device has ended the edit, and restored store and shopping mode.
    const isContextRestored = isNamed && !auth.getContext().isTemporaryModify;
    legacyStorage.setItem(BACKUP_CONTEXT_KEY, isContextRestored ? null : context);
    legacyStorage.setItem(BACKUP_ITEMS_KEY, items);
    const stored: CartBackup = { ...details, shopper, cart, at, fields, orderStore, isAway: true };
    legacyStorage.setItem(BACKUP_KEY, stored);
  }

  /** For an edit that has failed to start: if the cart is still the same, `backedUp` becomes `current`. */
  dropUnusedBackup() {
    const { backup, backupItems, services } = this;
    const { serverState } = services.cartStoreService;
    if (!serverState || serverState.order || backup?.cart !== getCartInstanceId(serverState)) return;
    // Without its items, the cart is restored to be on the safe side.
    if (backupItems?.length && !serverState.items.length) return;
    this.markContextRestored();
    this.markItemsRestored();
  }

  get backup() {
    const { auth, legacyStorage } = this.services;
    const backup = legacyStorage.getItem<CartBackup>(BACKUP_KEY);
    return backup?.isAway && sameId(backup.shopper, auth.user?.id) ? backup : undefined;
  }

  /** `null` once it is restored. */
  get backupContext() {
    return this.backup ? this.services.legacyStorage.getItem<UserContext>(BACKUP_CONTEXT_KEY) : null;
  }

  /** `null` once they are restored. */
  get backupItems() {
    return this.backup ? this.services.legacyStorage.getItem<CartItem[]>(BACKUP_ITEMS_KEY) : null;
  }

  /** True if the current store is neither that of the backup nor that of the order: the shopper has chosen it since. */
  get hasNewerStore() {
    const { backup, backupContext: context, services } = this;
    const known = [context?.storeNumber, backup?.orderStore];
    return known.every(Boolean) && !known.some((store) => sameId(store, services.auth.getStore()));
  }

  /** The timeslot to reserve again. */
  get backupTimeslot() {
    return this.hasNewerStore ? undefined : this.backup?.timeslot;
  }

  markContextRestored() {
    this.removeFromBackup(BACKUP_CONTEXT_KEY);
  }

  markItemsRestored() {
    this.removeFromBackup(BACKUP_ITEMS_KEY);
  }

  private removeFromBackup(key: string) {
    const { legacyStorage } = this.services;
    // The backup of another shopper is kept until he logs in again.
    if (!this.backup) return;
    legacyStorage.removeItem(key);
    if (!this.backupContext && !this.backupItems) legacyStorage.removeItem(BACKUP_KEY);
  }
}
