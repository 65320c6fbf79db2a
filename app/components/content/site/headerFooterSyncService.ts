import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { Services } from '../../../shell/services';

/** Nothing that leads out of the folder. */
const FILE_NAME = /^[\w-]+(\.html)?$/;

/** Header and footer that the retailer's web site gives. */
export class HeaderFooterSyncService {
  testHeaderFile = '';
  testFooterFile = '';
  /** The shop's own header shows, with its search. */
  isHeaderMissing = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** The page's address may name other files, for those who work on the web site. */
  start() {
    const query = new URLSearchParams(window.location.search);
    const getFileName = (name: string) => FILE_NAME.exec(query.get(name) ?? '')?.[0] ?? '';
    this.testHeaderFile = getFileName('test-header');
    this.testFooterFile = getFileName('test-footer');
    if (this.services.config.dotComModule.enableHeaderFooterSync) this.addScripts();
  }

  /** They run in the order in which the web site's header has them. */
  private addScripts() {
    const { dotComModule, timestamp } = this.services.config;
    for (const address of dotComModule.headerSyncUrl.scripts) {
      const script = document.createElement('script');
      script.src = `${address}?t=${timestamp}`;
      script.async = false;
      document.head.append(script);
    }
  }

  async fetchHeader(address?: string) {
    try {
      const { fetchPart, getHeaderUrl } = await import('./siteApi');
      const html = await fetchPart(this.services, address ?? getHeaderUrl(this.services, this.testHeaderFile));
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

  /** Host pages, and the part's own scripts, hear where it stands. */
  afterHeaderLoaded(root: ParentNode) {
    this.services.kovraCommService.send({ eventType: EventType.HEADERLOADED, payload: { root } });
  }

  afterFooterLoaded(root: ParentNode) {
    this.services.kovraCommService.send({ eventType: EventType.FOOTERLOADED, payload: { root } });
  }
}
