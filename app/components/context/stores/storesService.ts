import type { Store } from '../../../shared/records/store';

declare module '../../../shell/services' {
  interface Services {
    storesService: StoresService;
  }
}

export class StoresService {
  async fetchStores(_query?: Record<string, unknown>): Promise<Store[]> {
    return [];
  }

  /** A store as host pages are told of it. */
  simplifyStoreDetails(store: Store) {
    const { id, ext_id, href, name, phone_number, address, location, store_hours, external_url } = store;
    return { id, ext_id, href, name, phone_number, address, location, store_hours, external_url };
  }
}
