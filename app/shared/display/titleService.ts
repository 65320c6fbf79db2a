import { deferred } from '../../shell/rootScope';
import type { Services } from '../../shell/services';
import { texts } from './texts';

/** The title of the page: "Produce | Dunmore". */
export class TitleService {
  private readonly suffix: string;

  constructor(private readonly services: Services) {
    this.suffix = texts.titleTagDescription || texts.clientName;
  }

  /** With every change of page the wait for its title begins anew. */
  start() {
    const { rootScope, router } = this.services;
    router.transitionService.onStart({}, () => {
      rootScope.titlePromise = deferred();
    });
  }

  setTitle(page?: unknown) {
    const { rootScope } = this.services;
    rootScope.title = page && typeof page === 'string' ? `${page} | ${this.suffix}` : this.suffix;
    rootScope.titlePromise.resolve();
    document.title = rootScope.title;
    return rootScope.title;
  }

  resetTitle() {
    this.setTitle();
  }
}
