import { safeParseUrl } from '../../shared/util/functions';
import type { Services } from '../../shell/services';
import { deviceReady, shell } from '../device/shell';
import { shopRoute } from './shopRoute';

/** Leads from links that open the phone app to their pages. */
export class UniversalLinksService {
  constructor(private readonly services: Services) {}

  initialize() {
    return this.bindEvents();
  }

  async bindEvents() {
    await deviceReady();
    this.onDeviceReady();
  }

  onDeviceReady() {
    shell.universalLinks?.subscribe('urlDeepLinkCapture', (link) => this.didLaunchAppFromLink(link));
  }

  didLaunchAppFromLink({ url, host }: { url: string; host?: string }) {
    const { attributionLinkDomain: domain } = this.services.config;
    if (!domain || !host?.endsWith(domain)) this.open(url);
  }

  /** Opens the page that a link means. What is no link opens nothing. */
  open(link: string) {
    const { errorReporting, getHistory } = this.services;
    const { hash = '', pathname, search = '' } = safeParseUrl(link, { errorReporting });
    if (pathname !== undefined) getHistory().push(shopRoute({ hash, pathname, search }));
  }
}
