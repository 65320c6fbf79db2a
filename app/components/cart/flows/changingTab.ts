import { inTab } from '../../../platform/storage/legacyStorage';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';

const KEY = 'kovra-changing-tab';
const PAGES = 'isTemporaryModify';
/** What the order held when it came into the cart. */
export const ORDERED_LINES = 'kovra-ordered-lines';

/** The tab in which an order is changed for a while, on pages of its own. The other tabs leave that alone. */
export class ChangingTab {
  private release = () => {};

  constructor(private readonly services: Services) {}

  /** The names of these pages have this part. */
  get pages() {
    const { auth, legacyStorage } = this.services;
    return auth.getContext().isTemporaryModify ?? legacyStorage.getItem<string>(PAGES);
  }

  /** Without pages it isn't for a while. */
  begin(order: Id, pages: string | null) {
    this.services.legacyStorage.setItem(PAGES, pages);
    if (!pages) return;
    inTab((storage) => storage.setItem(KEY, String(order)));
    const isOver = new Promise<void>((resolve) => {
      this.release = resolve;
    });
    // Other tabs see by the lock that this page is still there.
    navigator.locks?.request(KEY, { ifAvailable: true }, (lock) => lock && isOver).catch(() => {});
  }

  end() {
    for (const key of [PAGES, ORDERED_LINES]) this.services.legacyStorage.removeItem(key);
    inTab((storage) => storage.removeItem(KEY));
    this.release();
  }

  /** Another device may have put another order into the cart since. */
  get isThis() {
    const begun = inTab((storage) => storage.getItem(KEY));
    const { order } = this.services.cartStoreService.fields ?? {};
    return Boolean(begun) && (!order || sameId(order.id, begun));
  }

  /** It is this tab that has left the pages of the change, or the other one was closed. */
  async hasLeft() {
    if (this.isThis) return true;
    // The other one may be at the hosted checkout, which nobody sees.
    if (this.pages?.startsWith('main.checkout') || !navigator.locks) return false;
    return navigator.locks.request(KEY, { ifAvailable: true }, Boolean);
  }
}
