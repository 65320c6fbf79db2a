import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';
import type { PendingLine } from '../core/pendingChanges';
import type { LastSeen } from './regularCart';

const KEY = 'leftBehind';

interface StoredChanges extends Partial<LastSeen> {
  shopper?: Id;
  lines: readonly PendingLine[];
}

/** Persisted changes to the regular cart that were made before the page knew that an order had replaced it. */
export class SetAsideChanges {
  constructor(private readonly services: Services) {}

  private get stored(): StoredChanges {
    const { auth, legacyStorage } = this.services;
    const stored = legacyStorage.getItem<StoredChanges>(KEY);
    return stored?.lines && sameId(stored.shopper, auth.user?.id) ? stored : { lines: [] };
  }

  get lines() {
    return this.stored.lines;
  }

  /** When the cart of the first changes was last seen. */
  get lastSeen(): LastSeen | undefined {
    const { at, placed } = this.stored;
    return at ? { at, placed } : undefined;
  }

  add(lines: readonly PendingLine[], cart?: LastSeen) {
    if (!lines.length) return;
    const { auth, legacyStorage } = this.services;
    const { at, placed } = this.lastSeen ?? cart ?? {};
    legacyStorage.setItem(KEY, { shopper: auth.user?.id, lines: [...this.lines, ...lines], at, placed });
  }

  /** Drops the changes of items that have been changed in the regular cart since. */
  discard(items: readonly CartItem[]) {
    const { stored } = this;
    const others = stored.lines.filter(({ item }) => !items.some((other) => isItemMatching(other, item)));
    if (others.length === stored.lines.length) return;
    const { legacyStorage } = this.services;
    if (others.length) legacyStorage.setItem(KEY, { ...stored, lines: others });
    else legacyStorage.removeItem(KEY);
  }

  take() {
    const { lines } = this;
    if (lines.length) this.services.legacyStorage.removeItem(KEY);
    return lines;
  }
}
