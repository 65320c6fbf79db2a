import type { PathPart } from '../../../platform/http/path';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

/** A collection as a window over the current page. */
export class CollectionModal {
  constructor(private readonly services: Services) {}

  /** Takes the server's path of the collection: ["collections", 12]. */
  open(endpoint: readonly PathPart[]) {
    const { modals } = this.services;
    modals
      .open(
        () => import('./CollectionDialog').then((code) => code.CollectionDialog),
        { endpoint },
        { windowClass: 'collection-modal', size: 'lg', label: texts.collections },
      )
      .result.catch(() => {});
  }
}
