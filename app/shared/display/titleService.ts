import type { Services } from '../../shell/services';
import { deferred } from '../util/deferred';
import { texts } from './texts';

/** Sets page titles such as "Produce | Dunmore". */
export class TitleService {
  /** True if the page that set the current title has unmounted. */
  private isStale = false;

  constructor(private readonly services: Services) {}

  /** Replaces `rootScope.titlePromise` on each transition. */
  start() {
    const { rootScope, router } = this.services;
    router.transitionService.onStart({}, () => {
      this.isStale = false;
      rootScope.titlePromise = deferred();
    });
    // A page sets its title while rendering, which is done in the next task.
    router.transitionService.onSuccess({}, () => void setTimeout(() => this.isStale && this.setTitle()));
  }

  setTitle(page?: unknown) {
    const { rootScope } = this.services;
    this.isStale = false;
    const shop = texts.titleTagDescription || texts.clientName;
    rootScope.title = page && typeof page === 'string' ? `${page} | ${shop}` : shop;
    rootScope.titlePromise.resolve();
    document.title = rootScope.title;
    return rootScope.title;
  }

  /**
   * Called when a page unmounts. Its title stays until the next page is shown. Does nothing if another page has already
   * set a title.
   */
  resetTitle(expected = this.services.rootScope.title) {
    const { rootScope, router } = this.services;
    if (rootScope.title !== expected) return;
    if (router.globals.transition) this.isStale = true;
    else this.setTitle();
  }
}
