import { getLocalStorage, withSessionStorage } from '../../../platform/storage/legacyStorage';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { LeftPart } from './leftChanges';

interface Shopper {
  shopper: Id | undefined;
  isGuest: boolean;
}

/** What a page has not brought to the server, and whose it is. */
interface Left extends Shopper {
  /** An order makes a new cart, which must not get what was meant for the old one. */
  cart: string | null;
  parts: readonly LeftPart[];
}

/**
 * Keeps what waits for the server in the browser. A page goes on with what the one before it in its tab has left, and
 * the first page of a tab with what closed tabs have left.
 */
export class LeftStorage {
  /** Whose list it is: after a sign-in it is the guest's until the next fetch. */
  owner: Shopper | undefined;
  private key: string;
  /** Pages that may have left something. */
  private before: string[];
  private release: (() => void) | undefined = undefined;

  constructor(
    private readonly services: Services,
    private readonly prefix: string,
  ) {
    this.key = this.newKey();
    const all = Object.keys(getLocalStorage() ?? {}).filter((key) => key.startsWith(prefix));
    this.before = withSessionStorage((storage) => storage.getItem(prefix))?.split(' ') ?? all;
    withSessionStorage((storage) => storage.removeItem(prefix));
    window.addEventListener('pagehide', () => {
      withSessionStorage((storage) => storage.setItem(prefix, [...this.before, this.key].join(' ')));
    });
  }

  private newKey() {
    return this.prefix + Math.random().toString(36).slice(2);
  }

  /** Somebody else shops on this page now. What waits for the one before is still there when he comes back. */
  startAnew() {
    this.before.push(this.key);
    this.key = this.newKey();
    this.endPresence();
    this.owner = undefined;
  }

  /** Nobody has looked yet for what this shopper has left. */
  get isUnknown() {
    return !this.owner || !sameId(this.owner.shopper, this.shopper.shopper);
  }

  get shopper(): Shopper {
    const { id, status } = this.services.auth.user ?? {};
    return { shopper: id, isGuest: status === 'trial' };
  }

  keep(parts: readonly LeftPart[], cart: string | null) {
    if (!parts.length) {
      getLocalStorage()?.removeItem(this.key);
      this.endPresence();
      return;
    }
    const left: Left = { ...(this.owner ?? this.shopper), cart, parts };
    try {
      getLocalStorage()?.setItem(this.key, JSON.stringify(left));
    } catch {
      // The storage is full: they are kept for as long as the page is open.
    }
    if (!this.release) this.showPresence();
  }

  /** Other pages see by the lock that this one is still there. */
  private showPresence() {
    const isOver = new Promise<void>((resolve) => {
      this.release = resolve;
    });
    navigator.locks?.request(this.key, () => isOver).catch(() => {});
  }

  private endPresence() {
    this.release?.();
    this.release = undefined;
  }

  /** What was left for this cart. Whoever has gone on with it forgets it. */
  async find(cart: string | null) {
    const storage = getLocalStorage();
    const parts: LeftPart[] = [];
    const found: string[] = [];
    const others: string[] = [];
    for (const key of this.before) {
      const read = () => {
        const left: Left | null = JSON.parse(storage?.getItem(key) ?? 'null');
        const isOthers = left && !left.isGuest && !sameId(left.shopper, this.shopper.shopper);
        (isOthers ? others : found).push(key);
        if (left && this.belongsTo(cart, left)) parts.push(...left.parts);
      };
      if (navigator.locks) await navigator.locks.request(key, { ifAvailable: true }, (lock) => lock && read());
      else read();
    }
    this.before = others;
    const forget = () => {
      for (const key of found) storage?.removeItem(key);
    };
    return { parts, forget };
  }

  /** A guest who signs in, here or in another tab, brings his cart along. */
  private belongsTo(cart: string | null, left: Left) {
    const { isGuest, shopper } = this.shopper;
    const isSame = sameId(left.shopper, shopper);
    return left.isGuest ? isSame || !isGuest : isSame && (!left.cart || left.cart === cart);
  }
}
