import { makeAutoObservable } from 'mobx';
import { EventType } from '../platform/comm/eventType';
import type { Services } from './services';

interface ShopLocation {
  pathname: string;
  /** Path, query and hash. */
  url: string;
}

/** Current location and navigation by URL. A facade over the router, for callers that don't know states. */
export class ShopHistory {
  location: ShopLocation;

  constructor(private readonly services: Services) {
    this.location = this.read();
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Opens a URL such as "/checkout?type=grocery". */
  push(url: string) {
    this.services.router.urlService.url(url, false);
  }

  /** Updates `location` after each transition and reports it to analytics and the host page. */
  start() {
    const { analytics, kovraCommService, router } = this.services;
    let lastHref = '';
    router.transitionService.onSuccess(
      {},
      () => {
        const previous = this.location;
        this.location = this.read();
        const { href } = window.location;
        // Without a previous page the first URL is reported as its own referrer.
        if (!lastHref || previous.pathname !== this.location.pathname)
          void analytics.logLocationChange(href, lastHref || href);
        if (lastHref && lastHref !== href) {
          const payload = { old_url: lastHref, new_url: href, platform: 'mobile-app' };
          kovraCommService.send({ eventType: EventType.LOCATIONCHANGE, payload });
        }
        lastHref = href;
      },
      // First, because other hooks read `location`.
      { priority: 100 },
    );
  }

  private read(): ShopLocation {
    const { urlService } = this.services.router;
    return { pathname: urlService.path(), url: urlService.url() };
  }
}

export function getHistory(services: Services): () => ShopHistory {
  const history = new ShopHistory(services);
  return () => history;
}
