import { getLocalStorage, withSessionStorage } from '../../../platform/storage/legacyStorage';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { getCartInstanceId, type ListFields } from './optimisticList';
import type { PendingLine, PendingPart } from './pendingChanges';

interface Shopper {
  shopper: Id | undefined;
  isGuest: boolean;
}

/** Pending changes of a page. Persisted: the property names are part of the storage format. */
interface StoredChanges extends Shopper {
  /** Changes must not be applied to the new cart that follows an order. */
  cart: string | null;
  /** True if the cart held a placed order for editing. */
  isOrder?: boolean;
  parts: readonly PendingPart[];
}

/**
 * Persists pending changes in `localStorage`, one key per page. After a reload the page loads the changes of its
 * predecessor in the same tab; the first page of a tab loads those of closed tabs.
 */
export class PendingChangesStorage {
  /** Owner of the list. After a login this is the guest until the next fetch. */
  owner: Shopper | undefined;
  private key: string;
  /** Keys of earlier pages that may have stored changes. */
  private previousKeys: string[];
  private releaseLock: (() => void) | undefined = undefined;

  constructor(
    private readonly services: Services,
    private readonly prefix: string,
  ) {
    this.key = this.newKey();
    const all = Object.keys(getLocalStorage() ?? {}).filter((key) => key.startsWith(prefix));
    this.previousKeys = withSessionStorage((storage) => storage.getItem(prefix))?.split(' ') ?? all;
    withSessionStorage((storage) => storage.removeItem(prefix));
    window.addEventListener('pagehide', () => {
      withSessionStorage((storage) => storage.setItem(prefix, [...this.previousKeys, this.key].join(' ')));
    });
  }

  private newKey() {
    return this.prefix + Math.random().toString(36).slice(2);
  }

  /** For a new shopper. Keeps the stored changes of the previous one for the next login. */
  reset() {
    this.previousKeys.push(this.key);
    this.key = this.newKey();
    this.releasePageLock();
    this.owner = undefined;
  }

  /** True until the changes of the current shopper have been loaded. */
  get hasNewOwner() {
    return !this.owner || !sameId(this.owner.shopper, this.shopper.shopper);
  }

  get shopper(): Shopper {
    const { id, status } = this.services.auth.user ?? {};
    return { shopper: id, isGuest: status === 'trial' };
  }

  save(parts: readonly PendingPart[], list: ListFields | null) {
    if (!parts.length) {
      getLocalStorage()?.removeItem(this.key);
      this.releasePageLock();
      return;
    }
    const details = { cart: getCartInstanceId(list), isOrder: Boolean(list?.order) };
    const stored: StoredChanges = { ...(this.owner ?? this.shopper), ...details, parts };
    try {
      getLocalStorage()?.setItem(this.key, JSON.stringify(stored));
    } catch {
      // The storage is full: the changes are lost with the page.
    }
    if (!this.releaseLock) this.acquirePageLock();
  }

  /** The lock tells other tabs that this page is open and sends its changes itself. */
  private acquirePageLock() {
    const released = new Promise<void>((resolve) => {
      this.releaseLock = resolve;
    });
    navigator.locks?.request(this.key, () => released).catch(() => {});
  }

  private releasePageLock() {
    this.releaseLock?.();
    this.releaseLock = undefined;
  }

  /**
   * Resolves to the changes of closed pages for this cart. If it holds a placed order, `regularCartLines` are those for
   * the regular cart. Call `forget` once they are taken over.
   */
  async load(list: ListFields) {
    const storage = getLocalStorage();
    const parts: PendingPart[] = [];
    const regularCartLines: PendingLine[] = [];
    const found: string[] = [];
    const others: string[] = [];
    for (const key of this.previousKeys) {
      const read = () => {
        const stored: StoredChanges | null = JSON.parse(storage?.getItem(key) ?? 'null');
        const isOtherShoppers = stored && !stored.isGuest && !sameId(stored.shopper, this.shopper.shopper);
        (isOtherShoppers ? others : found).push(key);
        if (!stored) return;
        if (this.belongsTo(getCartInstanceId(list), stored)) parts.push(...stored.parts);
        else if (list.order && !stored.isOrder && !isOtherShoppers)
          regularCartLines.push(...stored.parts.filter((part): part is PendingLine => Boolean(part.item)));
      };
      if (navigator.locks) await navigator.locks.request(key, { ifAvailable: true }, (lock) => lock && read());
      else read();
    }
    this.previousKeys = others;
    const forget = () => {
      for (const key of found) storage?.removeItem(key);
    };
    return { parts, regularCartLines, forget };
  }

  /** Changes of a guest also belong to the account after a login, because the server merges the carts. */
  private belongsTo(cart: string | null, stored: StoredChanges) {
    const { isGuest, shopper } = this.shopper;
    const isSame = sameId(stored.shopper, shopper);
    return stored.isGuest ? isSame || !isGuest : isSame && (!stored.cart || stored.cart === cart);
  }
}
