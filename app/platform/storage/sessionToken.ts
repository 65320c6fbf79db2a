import { makeAutoObservable } from 'mobx';
import { isMobileApp, isNativeAppHost } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';

const KEY = 'session-token';
const page = globalThis as { [KEY]?: string };

/**
 * The token that says which session a request belongs to. In private mode somebody views the shop as a given customer:
 * then the token is gone with the page.
 */
export class SessionToken {
  private privateMode = false;
  /** The session is somebody else's. */
  isLent = false;
  /** As first read or last written: who asks later needn't wait for the browser. */
  latest: string | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { latest: false }, { deep: false });
  }

  isPrivateMode() {
    return this.privateMode;
  }

  setPrivateMode() {
    this.privateMode = true;
  }

  clearPrivateMode() {
    this.privateMode = false;
  }

  /** Goes on with a session from the page's address. One whose token this browser keeps is the shopper's own. */
  async borrow(token: string) {
    this.setPrivateMode();
    void this.setToken(token);
    this.isLent = token !== (await this.services.storage.getItem(KEY));
  }

  /** Otherwise the browser's cookies say it. */
  shouldUseToken() {
    return this.privateMode || isMobileApp() || isNativeAppHost() || !this.services.configConstants.authUseCookies;
  }

  async getToken(): Promise<string | null> {
    if (this.privateMode) return page[KEY] ?? null;
    if (!this.latest) {
      const stored = await this.services.storage.getItem<string>(KEY);
      this.latest ??= stored ?? undefined;
    }
    return this.latest ?? null;
  }

  async setToken(token: string) {
    if (token === this.latest) return;
    this.latest = token;
    if (this.privateMode) page[KEY] = token;
    else await this.services.storage.setItem(KEY, token);
  }

  async removeToken() {
    this.latest = undefined;
    this.isLent = false;
    if (this.privateMode) delete page[KEY];
    else await this.services.storage.removeItem(KEY);
  }
}
