import { inTab } from '../../../platform/storage/legacyStorage';

const KEY = 'kovra-changing-tab';

/** The tab in which an order is changed for a while. The others leave that alone. */
export class ChangingTab {
  private release = () => {};

  begin() {
    inTab((storage) => storage.setItem(KEY, 'here'));
    const isOver = new Promise<void>((resolve) => {
      this.release = resolve;
    });
    // Other tabs see by the lock that this page is still there.
    navigator.locks?.request(KEY, { ifAvailable: true }, (lock) => lock && isOver).catch(() => {});
  }

  end() {
    inTab((storage) => storage.removeItem(KEY));
    this.release();
  }

  get isThis() {
    return Boolean(inTab((storage) => storage.getItem(KEY)));
  }

  /** It is this tab that has left the pages of the change, or the other one was closed. */
  async hasLeft(pages: string) {
    if (this.isThis) return true;
    // The other one may be at the hosted checkout, which nobody sees.
    if (pages.startsWith('main.checkout') || !navigator.locks) return false;
    return navigator.locks.request(KEY, { ifAvailable: true }, Boolean);
  }
}
