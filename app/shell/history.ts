import { makeAutoObservable } from 'mobx';
import { EventType } from '../platform/comm/eventType';
import type { Services } from './services';

/** Pages of the shop by the names of their states, for links that only know addresses. */
export const STATE_PATHS = {
  'main.sideCart': '/side-cart',
  'main.checkout': '/checkout',
  'main.inStoreList.review': '/list/review',
  'main.subscriptions': '/subscriptions',
  'main.faq': '/faq',
  'main.customTerms': '/terms',
  'main.privacyPolicy': '/privacy',
  'main.account.orderHistory.order': '/account/order-history/order/{id}',
} as const;

interface ShopLocation {
  pathname: string;
  /** The whole address within the shop: path, query and hash. */
  address: string;
}

/** The addresses that the shopper goes through. They belong to the router; this is how to use them without states. */
export class ShopHistory {
  location: ShopLocation;

  constructor(private readonly services: Services) {
    this.location = this.read();
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Opens an address of the shop, "/checkout?type=grocery". */
  push(address: string) {
    this.services.router.urlService.url(address, false);
  }

  /** The same, in place of the current entry. */
  replace(address: string) {
    this.services.router.urlService.url(address, true);
  }

  /** Calls back when a page with another address has shown. Returns what ends the listening. */
  listen(callback: (location: ShopLocation) => void): () => void {
    return this.services.router.transitionService.onSuccess({}, () => callback(this.location)) as () => void;
  }

  /** Keeps up with the router, and tells analytics and host pages of every page. */
  start() {
    const { analytics, kovraCommService, router } = this.services;
    let shown = '';
    router.transitionService.onSuccess(
      {},
      (transition) => {
        const before = this.location;
        this.location = this.read();
        const { href } = window.location;
        // The visit begins with a page that comes from no other.
        if (!shown || before.pathname !== this.location.pathname)
          void analytics.onLocationChangeSync(transition, href, shown || href);
        if (shown && shown !== href) {
          const payload = { old_url: shown, new_url: href, platform: 'mobile-app' };
          kovraCommService.send({ eventType: EventType.LOCATIONCHANGE, payload });
        }
        shown = href;
      },
      // Before those who listen.
      { priority: 100 },
    );
  }

  private read(): ShopLocation {
    const { urlService } = this.services.router;
    return { pathname: urlService.path(), address: urlService.url() };
  }
}

export function getHistory(services: Services): () => ShopHistory {
  const history = new ShopHistory(services);
  return () => history;
}
