import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { Services } from '../../../shell/services';

/** Allows no path separators, so that URL parameters can't select a file outside of the folder. */
const FILE_NAME = /^[\w-]+(\.html)?$/;

/** Fetches header and footer of the retailer's web site. */
export class HeaderFooterSyncService {
  private testHeaderFile = '';
  private testFooterFile = '';
  /** True if the header could not be fetched: the default header with its search is shown. */
  isHeaderMissing = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Reads URL parameters that select other files, for tests of the web site. */
  start() {
    const query = new URLSearchParams(window.location.search);
    const getFileName = (name: string) => FILE_NAME.exec(query.get(name) ?? '')?.[0] ?? '';
    this.testHeaderFile = getFileName('test-header');
    this.testFooterFile = getFileName('test-footer');
    if (this.services.config.dotComModule.enableHeaderFooterSync) this.addScripts();
  }

  /** The scripts run in the configured order. */
  private addScripts() {
    const { dotComModule, timestamp } = this.services.config;
    for (const url of dotComModule.headerSyncUrl.scripts) {
      const script = document.createElement('script');
      script.src = `${url}?t=${timestamp}`;
      script.async = false;
      document.head.append(script);
    }
  }

  async fetchHeader(url?: string) {
    try {
      const { fetchPart, getHeaderUrl } = await import('./siteApi');
      const html = await fetchPart(this.services, url ?? getHeaderUrl(this.services, this.testHeaderFile));
      this.isHeaderMissing = false;
      return html;
    } catch (failure) {
      this.isHeaderMissing = true;
      throw failure;
    }
  }

  async fetchFooter() {
    const { fetchPart, getPartUrl } = await import('./siteApi');
    const { footerSyncUrl } = this.services.config.dotComModule;
    return fetchPart(this.services, getPartUrl(footerSyncUrl, 'desktop-footer.html', this.testFooterFile));
  }

  /** Notifies host pages and the scripts of the header. */
  afterHeaderLoaded(root: ParentNode) {
    this.services.kovraCommService.send({ eventType: EventType.HEADERLOADED, payload: { root } });
  }

  afterFooterLoaded(root: ParentNode) {
    this.services.kovraCommService.send({ eventType: EventType.FOOTERLOADED, payload: { root } });
  }
}
