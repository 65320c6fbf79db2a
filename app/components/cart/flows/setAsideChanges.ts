import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../core/cartItems';
import type { PendingLine } from '../core/pendingChanges';

const KEY = 'leftBehind';

interface StoredChanges {
  shopper?: Id;
  lines: readonly PendingLine[];
  /** Timestamp at which their cart was last seen, in milliseconds. */
  at?: number;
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

  get at() {
    return this.stored.at;
  }

  add(lines: readonly PendingLine[], at?: number) {
    if (!lines.length) return;
    const { auth, legacyStorage } = this.services;
    legacyStorage.setItem(KEY, { shopper: auth.user?.id, lines: [...this.lines, ...lines], at: this.at ?? at });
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
