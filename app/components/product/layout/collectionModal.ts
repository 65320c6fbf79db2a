import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    collectionModal: CollectionModal;
  }
}

/** A collection as a window over the current page. Its page opens in place of it. */
export class CollectionModal {
  constructor(private readonly services: Services) {}

  open(endpoint: readonly (string | number)[]) {
    void this.services.router.stateService.go('main.shop.collection', { collection_id: String(endpoint.at(-1)) });
  }
}
