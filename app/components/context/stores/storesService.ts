import { makeAutoObservable } from 'mobx';
import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { DistanceUnits, Position } from './distance';

declare module '../../../shell/services' {
  interface Services {
    storesService: StoresService;
  }
}

/** Which store `filterStores` names beside its list: the first one, the nearest, or the best match of the text. */
export const MATCHED_STORE_TYPES = {
  DEFAULT: 'DEFAULT',
  LOCATION_BASED: 'LOCATION_BASED',
  SEARCH_BASED: 'SEARCH_BASED',
} as const;

export interface StoreFilter {
  location?: Position;
  allStores: readonly Store[];
  searchTerm?: string;
  intent?: ShoppingMode;
  storeID?: Id | null;
  returnMatchedFor?: keyof typeof MATCHED_STORE_TYPES;
}

export interface DeliveryValidation {
  isValid: boolean;
  errorType?: 'NO_STORES_FOUND' | 'STORE_NOT_IN_THE_LIST';
}

/** Shops of several banners: the retailers that deliver to an address. */
export interface BannersReply {
  items: string[];
  is_tl_retailer?: boolean;
}

export type SimplifiedStore = ReturnType<StoresService['simplifyStoreDetails']>;

/** The retailer's stores. */
export class StoresService {
  readonly preferredFulfillmentType = 'pickup';
  /** The list fetched last. */
  stores: readonly Store[] = [];
  /** How far each store was from the place of the last search. */
  storeDistanceReferenceMap: Readonly<Record<number, number>> = {};

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { simplifyStoreDetails: false }, { deep: false });
  }

  get distanceUnits(): DistanceUnits {
    return this.services.config.useKMForStoreSelectorUnits ? 'kilometers' : 'miles';
  }

  async fetch(query: Query = {}): Promise<Store[]> {
    const { banner, showEcommerce } = this.services.config;
    const { items } = await this.services.rest<ListReply<Store>>('GET', ['stores'], {
      query: { ...query, ...(banner && { banner }), ...(showEcommerce && { show_ecommerce: true }) },
    });
    const stores = items.map((store) => ({
      ...store,
      show_pickup: store.has_pickup && store.show_pickup,
      show_delivery: store.has_delivery && store.show_delivery,
    }));
    this.stores = stores;
    return stores;
  }

  fetchBanners(query: Query): Promise<BannersReply> {
    return this.services.rest('GET', ['stores', 'retailer_slugs'], { query });
  }

  async validateDelivery(_postalCode: string, _storeId: number): Promise<DeliveryValidation> {
    return { isValid: true };
  }

  getStoresWithinRange({ stores }: { stores: readonly Store[]; location: Position; range: number }): Store[] {
    return [...stores];
  }

  /** The stores as they are to be listed. */
  filterStores({ allStores }: StoreFilter): { stores: Store[]; matchedStore?: Store } {
    return { stores: [...allStores], matchedStore: allStores[0] };
  }

  /** Where a text that the shopper typed is; nothing when nobody knows. */
  async getAddressCoordinates(_searchText: string): Promise<Partial<Position>> {
    return {};
  }

  /** A store as host pages are told of it. */
  simplifyStoreDetails(store: Store) {
    const { id, ext_id, href, name, phone_number, address, location, store_hours, external_url } = store;
    return { id, ext_id, href, name, phone_number, address, location, store_hours, external_url };
  }
}
