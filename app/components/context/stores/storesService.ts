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
}
