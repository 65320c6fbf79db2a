import type { InAppWindow } from '../device/shell';

/** The windows that lie over the app: one for the retailer's pages and for signing in, and one for all others. */
export class AppWindows {
  isOpen = false;
  private cms: InAppWindow | undefined;
  private other: InAppWindow | undefined;

  keepCms(page: InAppWindow) {
    this.cms = page;
    this.isOpen = true;
  }

  keepOther(page: InAppWindow) {
    this.other = page;
  }

  has(page: InAppWindow) {
    return this.cms === page || this.other === page;
  }

  closeCms() {
    this.close(this.cms);
  }

  closeAll() {
    this.closeCms();
    this.close(this.other);
  }

  /** Tells whether the window went by itself or by the shopper's hand, not for another page of the app. */
  onExit(page: InAppWindow, then?: (byItself: boolean) => void) {
    page.addEventListener('exit', () => {
      const byItself = this.has(page);
      this.forget(page);
      then?.(byItself);
    });
  }

  private close(page: InAppWindow | undefined) {
    if (!page) return;
    this.forget(page);
    page.close();
  }

  /** A window that was closed for another one says so when that one is open. */
  private forget(page: InAppWindow) {
    if (!this.has(page)) return;
    if (this.cms === page) this.cms = undefined;
    else this.other = undefined;
    this.isOpen = false;
  }
}
