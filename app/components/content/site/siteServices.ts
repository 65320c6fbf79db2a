declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The retailer's web site has no menu for the phone: the shop's own takes its place. */
    'sidenav:fallback': [];
  }
}

/** Header and footer that the retailer's web site gives. Without an address they can't be had. */
export class HeaderFooterSyncService {
  async fetchHeader(): Promise<string> {
    throw new Error('The header of the retailer’s web site has no address');
  }
  async fetchFooter(): Promise<string> {
    throw new Error('The footer of the retailer’s web site has no address');
  }
  afterHeaderLoaded(_element: Element) {}
  afterFooterLoaded(_element: Element) {}
}

export interface SiteMenu {
  name: string;
  slug: string;
  items: { url: string; title: string; post_name: string; state?: string }[];
}

/** What else the retailer's web site gives. */
export class WordpressRestApiService {
  async getWordpressMenuItems(): Promise<SiteMenu[]> {
    return [];
  }
}
