import { withFallback } from '../../shared/util/withFallback';
import type { Services } from '../../shell/services';
import type { InAppWindow } from '../device/shell';
import { getLocalStorage } from '../storage/legacyStorage';
import { isWhitelistedUrl, readAddress } from './inAppAddresses';
import { HIDDEN, openWindow } from './openWindow';

/** Milliseconds that a window waits for the session at most. */
const LIMIT = 10_000;

const SESSION = 'kovra_user_session';
const USES_TOKEN = 'USE_SESSION_TOKEN';
const READY = '_kov_is_ready';

/** Values that the shop and the retailer's site have in common. */
const sharedKeys = () => Object.keys(getLocalStorage() ?? {}).filter((key) => key.startsWith('_kov_'));

/** Keeps the session of the retailer's own web site in step with the shop's, in a window that nobody sees. */
export class SiteSession {
  /** Windows open after it. */
  gate: Promise<void> = Promise.resolve();
  private lastSyncedToken: string | undefined;

  constructor(private readonly services: Services) {}

  syncCmsSession() {
    return this.begin(async () => {
      const token = await this.services.sessionToken.getToken();
      if (!token || token === this.lastSyncedToken) return;
      const values = {
        [SESSION]: JSON.stringify({ sessionToken: token }),
        [USES_TOKEN]: 'true',
        ...Object.fromEntries(sharedKeys().map((key) => [key, getLocalStorage()?.getItem(key) ?? ''])),
      };
      // The last one tells the site that all are there.
      const script = Object.entries({ ...values, [READY]: 'true' }).map(
        ([key, value]) => `localStorage.setItem(${JSON.stringify(key)},${JSON.stringify(value)})`,
      );
      if (await this.runInSite(script)) this.lastSyncedToken = token;
    });
  }

  clearCmsSession() {
    return this.begin(async () => {
      const script = [SESSION, USES_TOKEN, ...sharedKeys(), READY].map(
        (key) => `localStorage.removeItem(${JSON.stringify(key)})`,
      );
      if (await this.runInSite(script)) this.lastSyncedToken = undefined;
    });
  }

  /** A shopper may have signed in on the retailer's site. Other sites may not say who shops. */
  readFrom(page: InAppWindow) {
    page.executeScript?.({ code: `[location.href, localStorage.getItem("${SESSION}")]` }, (results) => {
      const [address, text] = (results?.[0] ?? []) as (string | null | undefined)[];
      if (!address || !text || !isWhitelistedUrl(this.services, address)) return;
      try {
        const { sessionToken } = JSON.parse(text);
        // What it has from here may be older than what holds now.
        const isNews = sessionToken && typeof sessionToken === 'string' && sessionToken !== this.lastSyncedToken;
        if (isNews) void this.services.sessionToken.setToken(sessionToken);
      } catch {
        // Something else stands there.
      }
    });
  }

  private begin(work: () => Promise<void>) {
    const { enable, headerSyncUrl, sessionSetUrl, url } = this.services.config.dotComModule;
    if (enable && url && (headerSyncUrl.mobileApp || sessionSetUrl)) this.gate = withFallback(work(), undefined, LIMIT);
    return this.gate;
  }

  /** False when it could not run, or when the site has sent the window elsewhere. */
  private runInSite(statements: string[]): Promise<boolean> {
    const { sessionSetUrl, url } = this.services.config.dotComModule;
    const address = sessionSetUrl || `${url}?wait_for_forever=true`;
    const page = openWindow(address, 'tempWindow', HIDDEN);
    if (!page) return Promise.resolve(false);
    const host = JSON.stringify(readAddress(address)?.host);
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
