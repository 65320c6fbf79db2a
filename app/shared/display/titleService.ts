import { deferred } from '../../shell/rootScope';
import type { Services } from '../../shell/services';
import { texts } from './texts';

/** The title of the page: "Produce | Dunmore". */
export class TitleService {
  /** The page that was named last has been left. */
  private isLeft = false;

  constructor(private readonly services: Services) {}

  /** With every change of page the wait for its title begins anew. */
  start() {
    const { rootScope, router } = this.services;
    router.transitionService.onStart({}, () => {
      this.isLeft = false;
      rootScope.titlePromise = deferred();
    });
    // By the next turn the new page has named itself, if it does.
    router.transitionService.onSuccess({}, () => void setTimeout(() => this.isLeft && this.setTitle()));
  }

  setTitle(page?: unknown) {
    const { rootScope } = this.services;
    this.isLeft = false;
    const shop = texts.titleTagDescription || texts.clientName;
    rootScope.title = page && typeof page === 'string' ? `${page} | ${shop}` : shop;
    rootScope.titlePromise.resolve();
    document.title = rootScope.title;
    return rootScope.title;
  }

  /** For a page that goes. It keeps its title until the next one shows; one that has another title by then keeps that. */
  resetTitle(own = this.services.rootScope.title) {
    const { rootScope, router } = this.services;
    if (rootScope.title !== own) return;
    if (router.globals.transition) this.isLeft = true;
    else this.setTitle();
  }
}
