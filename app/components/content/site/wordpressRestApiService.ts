import type { Services } from '../../../shell/services';
import * as api from './siteApi';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The web site has no mobile menu: the default menu replaces it. */
    'sidenav:fallback': [];
  }
}

/** Menus, pages, categories and tags of the web site's CMS. */
export class WordpressRestApiService {
  private latestRequest: { key: string; menus: Promise<api.SiteMenu[]> } | undefined;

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

  /**
   * Returns the menus for the slide-out menu. Re-fetched after a login or logout, because guests have fewer menus, and
   * after a change of store, because only some stores have amenities.
   */
  getWordpressMenuItems() {
    const { auth, rootScope } = this.services;
    const key = `${auth.user?.status} ${auth.getStore()}`;
    if (this.latestRequest?.key !== key) {
      const request = { key, menus: this.fetchMenus(auth.user?.status === 'trial') };
      this.latestRequest = request;
      request.menus.catch(() => {
        // Ignore errors of a request that a newer one has replaced.
        if (this.latestRequest !== request) return;
        this.latestRequest = undefined;
        rootScope.broadcast('sidenav:fallback');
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
      const { store } = auth.user ?? {};
      if (!store) throw new Error('The shopper has no store');
      const hasAmenities = Boolean(amenities && store.amenities?.includes(amenities));
      const siteMenus = await Promise.all(names.map((name) => this.getMobileMenuItem(name)));
      menus = siteMenus.filter(({ name }) => hasAmenities || name !== 'sidenav-mobile-amenities');
    } catch (cause) {
      throw new Error('Error resolving Wordpress menus', { cause });
    }
    if (!menus.length) throw new Error('Error, no Menus Provided');
    return menus;
  }
}
