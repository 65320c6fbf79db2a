import type { Services } from '../../../shell/services';
import * as api from './siteApi';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The retailer's web site has no menu for the phone: the shop's own takes its place. */
    'sidenav:fallback': [];
  }
}

/** What else the web site's CMS gives. */
export class WordpressRestApiService {
  /** The last menus. */
  mobileSideNavItems: api.SiteMenu[] = [];
  private latestRequest: { status?: string; menus: Promise<api.SiteMenu[]> } | undefined;

  constructor(private readonly services: Services) {}

  getCategories() {
    return api.fetchCategories(this.services);
  }

  getTags() {
    return api.fetchTags(this.services);
  }

  searchPages(term: string) {
    return api.searchPages(this.services, term);
  }

  getMobileMenuItem(name: string) {
    return api.fetchMenu(this.services, name);
  }

  /** The menus of the phone's side navigation. Guests have fewer: who signs in or out gets them anew. */
  getWordpressMenuItems() {
    const status = this.services.auth.user?.status;
    if (!this.latestRequest || this.latestRequest.status !== status) {
      const request = { status, menus: this.fetchMenus(status === 'trial') };
      this.latestRequest = request;
      request.menus.catch(() => {
        // Who has signed in meanwhile gets other menus.
        if (this.latestRequest !== request) return;
        this.latestRequest = undefined;
        this.services.rootScope.broadcast('sidenav:fallback');
      });
    }
    return this.latestRequest.menus;
  }

  private async fetchMenus(isGuest: boolean) {
    const { auth, config, mobileService } = this.services;
    const { amenities, secureWordpressMenus, wordpressMenuItems } = config.dotComModule.mobileNav;
    const names = wordpressMenuItems
      .filter(({ showNative, showWeb }) => (mobileService.isMobileApp() ? showNative : showWeb))
      .map(({ api: name }) => name)
      .filter((name) => !isGuest || !secureWordpressMenus.includes(name));
    let menus: api.SiteMenu[];
    try {
      this.mobileSideNavItems = await Promise.all(names.map((name) => this.getMobileMenuItem(name)));
      const { store } = auth.user ?? {};
      if (!store) throw new Error('The shopper has no store');
      const hasAmenities = Boolean(amenities && store.amenities?.includes(amenities));
      menus = this.mobileSideNavItems.filter(({ name }) => hasAmenities || name !== 'sidenav-mobile-amenities');
    } catch (cause) {
      throw new Error('Error resolving Wordpress menus', { cause });
    }
    if (!menus.length) throw new Error('Error, no Menus Provided');
    return menus;
  }
}
