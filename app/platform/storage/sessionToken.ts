import { makeAutoObservable } from 'mobx';
import { isMobileApp, isNativeAppHost } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';

const KEY = 'session-token';
const page = globalThis as { [KEY]?: string };

/**
 * Session token for the `Authorization` header. In private mode (another person views the shop as a given customer) it
 * is kept in memory only.
 */
export class SessionToken {
  private privateMode = false;
  /** The token came with the page's URL and is not the one stored in this browser. */
  isForeignSession = false;
  /** Available synchronously after the first read or write. */
  cachedToken: string | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { cachedToken: false }, { deep: false });
  }

  isPrivateMode() {
    return this.privateMode;
  }

  setPrivateMode() {
    this.privateMode = true;
  }

  /** Uses the session of a token from the page's URL. */
  async startPrivateSession(token: string) {
    this.setPrivateMode();
    void this.setToken(token);
    this.isForeignSession = token !== (await this.services.storage.getItem(KEY));
  }

  /** Otherwise cookies identify the session. */
  shouldUseToken() {
    return this.privateMode || isMobileApp() || isNativeAppHost() || !this.services.configConstants.authUseCookies;
  }

  async getToken(): Promise<string | null> {
    if (this.privateMode) return page[KEY] ?? null;
    if (!this.cachedToken) {
      const stored = await this.services.storage.getItem<string>(KEY);
      this.cachedToken ??= stored ?? undefined;
    }
    return this.cachedToken ?? null;
  }

  async setToken(token: string) {
    if (token === this.cachedToken) return;
    this.cachedToken = token;
    if (this.privateMode) page[KEY] = token;
    else await this.services.storage.setItem(KEY, token);
  }

  async removeToken() {
    this.cachedToken = undefined;
    this.isForeignSession = false;
    if (this.privateMode) delete page[KEY];
    else await this.services.storage.removeItem(KEY);
  }
}
