import type { LegacyStorage } from '../../../platform/storage/legacyStorage';

const LOCK = 'kovra-cart';
const VERSION_KEY = 'cartTurn';

/** In milliseconds. Within this time the request of a closed page may still replace the cart. */
const MAX_RESPONSE_TIME = 60_000;

/** Persisted: the property names are part of the storage format. */
interface CartVersion {
  number: number;
  /** Set while a page replaces the cart. Expires, because that page may be closed before the response. */
  openUntil?: number;
}

/** Changes whenever order edit mode starts or ends. */
export const getCartVersion = (legacyStorage: LegacyStorage) => legacyStorage.getItem<CartVersion>(VERSION_KEY)?.number;

/** Cross-tab lock: prevents a tab from sending changes of one cart to another. */
export class CartLock {
  private knownVersion: number | undefined;

  constructor(private readonly legacyStorage: LegacyStorage) {}

  /** True if another tab has replaced the cart since the last fetch, or is replacing it. */
  get isOutdated() {
    const { number, openUntil = 0 } = this.legacyStorage.getItem<CartVersion>(VERSION_KEY) ?? {};
    return number !== this.knownVersion || Date.now() < openUntil;
  }

  /** Call before a fetch, and the returned function after it succeeded. */
  startFetch() {
    const version = getCartVersion(this.legacyStorage);
    return () => {
      this.knownVersion = version;
    };
  }

  /** Runs an update of the cart. No tab can replace the cart meanwhile. */
  runShared<Value>(run: () => Promise<Value>): Promise<Value> {
    return navigator.locks ? navigator.locks.request(LOCK, { mode: 'shared' }, run) : run();
  }

  /** Runs a request that replaces the cart. No tab can update the cart meanwhile. */
  runExclusive<Value>(run: () => Promise<Value>): Promise<Value> {
    const exchange = async () => {
      this.updateVersion(Date.now() + MAX_RESPONSE_TIME);
      let version: number | undefined;
      const value = await run().finally(() => {
        // Another tab may have fetched the previous cart while the request was pending.
        version = this.updateVersion();
      });
      this.knownVersion = version;
      return value;
    };
    return navigator.locks ? navigator.locks.request(LOCK, exchange) : exchange();
  }

  private updateVersion(openUntil?: number) {
    const number = Math.random();
    this.legacyStorage.setItem(VERSION_KEY, { number, openUntil });
    return number;
  }
}
