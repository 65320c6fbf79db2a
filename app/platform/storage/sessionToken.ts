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
  /** As last read or written, for who can't wait. */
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

  /** Otherwise the browser's cookies say it. */
  shouldUseToken() {
    return this.privateMode || isMobileApp() || isNativeAppHost() || !this.services.configConstants.authUseCookies;
  }

  async getToken(): Promise<string | null> {
    const token = this.privateMode ? (page[KEY] ?? null) : await this.services.storage.getItem<string>(KEY);
    this.latest = token ?? undefined;
    return token;
  }

  async setToken(token: string) {
    this.latest = token;
    if (this.privateMode) page[KEY] = token;
    else await this.services.storage.setItem(KEY, token);
  }

  async removeToken() {
    this.latest = undefined;
    if (this.privateMode) delete page[KEY];
    else await this.services.storage.removeItem(KEY);
  }
}
