import type { PathPart } from '../../../platform/http/path';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

/** Opens a collection in a dialog. */
export class CollectionModal {
  constructor(private readonly services: Services) {}

  /** `endpoint` is the API path of the collection, as in `["collections", 12]`. */
  open(endpoint: readonly PathPart[]) {
    const { modals } = this.services;
    modals.open(
      () => import('./CollectionDialog').then((code) => code.CollectionDialog),
      { endpoint },
      { windowClass: 'collection-modal', size: 'lg', label: texts.collections },
    );
  }
}
