import { makeAutoObservable } from 'mobx';
import type { Query } from '../../../platform/http/path';
import type { Id } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import type { DistanceUnits, Position } from './distance';
import * as api from './storesApi';

interface DeliveryValidation {
  isValid: boolean;
  errorType?: 'NO_STORES_FOUND' | 'STORE_NOT_IN_THE_LIST';
}

/** Some stores are shown with services that they don't have. */
const normalizeOffers = (store: Store): Store => ({
  ...store,
  show_pickup: store.has_pickup && store.show_pickup,
  show_delivery: store.has_delivery && store.show_delivery,
});

/** Fetches the retailer's stores. */
export class StoresService {
  /** The latest fetched list. */
  stores: readonly Store[] = [];
  /** Distance of each store from the last searched location, by store id. */
  storeDistanceReferenceMap: Readonly<Record<number, number>> = {};

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { simplifyStoreDetails: false }, { deep: false });
  }

  get distanceUnits(): DistanceUnits {
    return this.services.config.useKMForStoreSelectorUnits ? 'kilometers' : 'miles';
  }

  async fetch(query: Query = {}): Promise<readonly Store[]> {
    const { banner, showEcommerce } = this.services.config;
    const { items } = await api.fetchAll(this.services, {
      ...query,
      ...(banner && { banner }),
      ...(showEcommerce && { show_ecommerce: true }),
    });
    this.stores = items.map(normalizeOffers);
    return this.stores;
  }

  async fetchOne(id: Id) {
    return normalizeOffers(await api.fetchOne(this.services, id));
  }

  fetchBanners(query: Query) {
    return api.fetchBanners(this.services, query);
  }

  /** Checks whether the store delivers to the postal code. */
  async validateDelivery(postalCode: string, storeId: number): Promise<DeliveryValidation> {
    const stores = await this.fetch({ delivery_postal_code: postalCode, show_delivery: true });
    if (!stores.length) return { isValid: false, errorType: 'NO_STORES_FOUND' };
    return stores.some(({ id }) => id === storeId)
      ? { isValid: true }
      : { isValid: false, errorType: 'STORE_NOT_IN_THE_LIST' };
  }

  /** Resolves to the location of a searched place, or `undefined` if the map service doesn't know it. */
  async geocode(searchText: string) {
    if (!this.services.config.outsideHosts.maps) return undefined;
    const [place] = (await api.geocode(this.services, searchText)).features;
    if (!place) return undefined;
    const [longitude, latitude] = place.center;
    return { center: { longitude, latitude }, bbox: place.bbox };
  }

  async getAddressCoordinates(searchText: string): Promise<Partial<Position>> {
    return (await this.geocode(searchText))?.center ?? {};
  }

  /** Returns the fields that host pages get. */
  simplifyStoreDetails(store: Store) {
    const { id, ext_id, href, name, phone_number, address, location, store_hours, external_url } = store;
    return { id, ext_id, href, name, phone_number, address, location, store_hours, external_url };
  }
}
