import { parseUrl } from '../../shared/util/text';
import type { Services } from '../../shell/services';
import { deviceReady, shell } from '../device/shell';
import { toShopRoute } from './toShopRoute';

/** Opens the pages of universal links. */
export class UniversalLinksService {
  constructor(private readonly services: Services) {}

  /** Listens for links in the older shell. */
  async start() {
    await deviceReady();
    shell.universalLinks?.subscribe('urlDeepLinkCapture', (link) => this.handleLink(link));
  }

  /** Ignores links of the attribution service: its plug-in handles them. */
  handleLink({ url, host }: { url: string; host?: string }) {
    const { attributionLinkDomain: domain } = this.services.config;
    if (!domain || !host?.endsWith(domain)) this.open(url);
  }

  open(link: string) {
    const { errorReporting, getHistory } = this.services;
    const url = parseUrl(link);
    if (url) getHistory().push(toShopRoute(url));
    else errorReporting.captureException(new TypeError(`Invalid URL: ${link}`));
  }
}
