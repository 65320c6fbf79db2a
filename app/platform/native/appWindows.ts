import type { InAppWindow } from '../device/shell';

/** Tracks the open in-app windows: one for the retailer's web site and logins, one for other pages. */
export class AppWindows {
  isOpen = false;
  private cms: InAppWindow | undefined;
  private other: InAppWindow | undefined;

  setCms(page: InAppWindow) {
    this.cms = page;
    this.isOpen = true;
  }

  setOther(page: InAppWindow) {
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

  /** `wasCurrent` is false if `closeCms` or `closeAll` closed the window, for example to replace it. */
  onExit(page: InAppWindow, callback?: (wasCurrent: boolean) => void) {
    page.addEventListener('exit', () => {
      const wasCurrent = this.has(page);
      this.forget(page);
      callback?.(wasCurrent);
    });
  }

  private close(page: InAppWindow | undefined) {
    if (!page) return;
    this.forget(page);
    page.close();
  }

  /** Ignores a replaced window: its `exit` event may arrive after the next one has opened. */
  private forget(page: InAppWindow) {
    if (!this.has(page)) return;
    if (this.cms === page) this.cms = undefined;
    else this.other = undefined;
    this.isOpen = false;
  }
}
