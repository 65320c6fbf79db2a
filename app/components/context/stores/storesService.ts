import type { Query } from '../../../platform/http/path';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    storesService: StoresService;
  }
}

export class StoresService {
  constructor(private readonly services: Services) {}

  async fetchStores(query?: Query): Promise<Store[]> {
    return (await this.services.storesApi.getAll(query)).items;
  }

  /** A store as host pages are told of it. */
  simplifyStoreDetails(store: Store) {
    const { id, ext_id, href, name, phone_number, address, location, store_hours, external_url } = store;
    return { id, ext_id, href, name, phone_number, address, location, store_hours, external_url };
  }
}
