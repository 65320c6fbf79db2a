import { withFallback } from '../../shared/util/withFallback';
import type { Services } from '../../shell/services';
import type { InAppWindow } from '../device/shell';
import { getLocalStorage } from '../storage/legacyStorage';
import { isWhitelistedUrl, parseUrl } from './inAppUrls';
import { HIDDEN_FEATURES, openWindow } from './openWindow';

/** In milliseconds. */
const SYNC_TIMEOUT = 10_000;

const SESSION_KEY = 'kovra_user_session';
const USES_TOKEN_KEY = 'USE_SESSION_TOKEN';
const READY_KEY = '_kov_is_ready';

/** Keys that the storefront shares with the retailer's web site. */
const sharedKeys = () => Object.keys(getLocalStorage() ?? {}).filter((key) => key.startsWith('_kov_'));

/** Copies the session to the `localStorage` of the retailer's web site, in a hidden in-app window. */
export class SiteSession {
  /** Await it before opening a page of the web site. */
  pendingSync: Promise<void> = Promise.resolve();
  private lastSyncedToken: string | undefined;

  constructor(private readonly services: Services) {}

  syncCmsSession() {
    return this.startSync(async () => {
      const token = await this.services.sessionToken.getToken();
      if (!token || token === this.lastSyncedToken) return;
      const values = {
        [SESSION_KEY]: JSON.stringify({ sessionToken: token }),
        [USES_TOKEN_KEY]: 'true',
        ...Object.fromEntries(sharedKeys().map((key) => [key, getLocalStorage()?.getItem(key) ?? ''])),
      };
      // `READY_KEY` has to be last: the web site waits for it.
      const script = Object.entries({ ...values, [READY_KEY]: 'true' }).map(
        ([key, value]) => `localStorage.setItem(${JSON.stringify(key)},${JSON.stringify(value)})`,
      );
      if (await this.runInSiteWindow(script)) this.lastSyncedToken = token;
    });
  }

  clearCmsSession() {
    return this.startSync(async () => {
      const script = [SESSION_KEY, USES_TOKEN_KEY, ...sharedKeys(), READY_KEY].map(
        (key) => `localStorage.removeItem(${JSON.stringify(key)})`,
      );
      if (await this.runInSiteWindow(script)) this.lastSyncedToken = undefined;
    });
  }

  /** Adopts the session after a login on the retailer's web site. Ignores pages of other sites. */
  readSession(page: InAppWindow) {
    page.executeScript?.({ code: `[location.href, localStorage.getItem("${SESSION_KEY}")]` }, (results) => {
      const [url, text] = (results?.[0] ?? []) as (string | null | undefined)[];
      if (!url || !text || !isWhitelistedUrl(this.services, url)) return;
      try {
        const { sessionToken } = JSON.parse(text);
        // A token that was copied from here may be older than the current one.
        const isNew = sessionToken && typeof sessionToken === 'string' && sessionToken !== this.lastSyncedToken;
        if (isNew) void this.services.sessionToken.setToken(sessionToken);
      } catch {
        // Not JSON.
      }
    });
  }

  private startSync(sync: () => Promise<void>) {
    const { enable, headerSyncUrl, sessionSetUrl, url } = this.services.config.dotComModule;
    if (enable && url && (headerSyncUrl.mobileApp || sessionSetUrl))
      this.pendingSync = withFallback(sync(), undefined, SYNC_TIMEOUT);
    return this.pendingSync;
  }

  /** Resolves to `false` if the script could not run or the window was redirected to another host. */
  private runInSiteWindow(statements: string[]): Promise<boolean> {
    const { sessionSetUrl, url } = this.services.config.dotComModule;
    const syncUrl = sessionSetUrl || `${url}?wait_for_forever=true`;
    const page = openWindow(syncUrl, 'tempWindow', HIDDEN_FEATURES);
    if (!page) return Promise.resolve(false);
    const host = JSON.stringify(parseUrl(syncUrl)?.host);
    const code = `location.host === ${host} && (${[...statements, 'true'].join(',')})`;
    return new Promise((resolve) => {
      const run = () => {
        if (!page.executeScript) return resolve(false);
        page.executeScript({ code }, (results) => {
          resolve(results?.[0] === true);
          page.close();
        });
      };
      page.addEventListener('loadstop', run);
      page.addEventListener('loaderror', run);
    });
  }
}
