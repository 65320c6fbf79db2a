import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { Query } from '../../../platform/http/path';
import type { ListReply } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { type DistanceUnits, distanceBetween, distanceText, type Position } from './distance';
import { orderStores, type StoreFilter } from './filterStores';

declare module '../../../shell/services' {
  interface Services {
    storesService: StoresService;
  }
}

interface DeliveryValidation {
  isValid: boolean;
  errorType?: 'NO_STORES_FOUND' | 'STORE_NOT_IN_THE_LIST';
}

/** The retailers that deliver to an address. */
interface BannersReply {
  items: string[];
  is_tl_retailer?: boolean;
}

export type SimplifiedStore = ReturnType<StoresService['simplifyStoreDetails']>;

/** The retailer's stores. */
export class StoresService {
  readonly preferredFulfillmentType = 'pickup';
  /** The list fetched last. */
  stores: readonly Store[] = [];
  /** How far each store was from the place that was searched for last, by the store's id. */
  storeDistanceReferenceMap: Readonly<Record<number, number>> = {};

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { simplifyStoreDetails: false }, { deep: false });
  }

  /** Host pages may ask for the stores. They are told nothing when there is no answer. */
  start() {
    const { kovraCommService } = this.services;
    kovraCommService.listen(EventType.GETSTORES, () =>
      this.fetch().then(
        (stores) => this.send(EventType.STORES, { stores: stores.map(this.simplifyStoreDetails) }),
        () => {},
      ),
    );
    kovraCommService.listen(EventType.GETSTORE, ({ data }) =>
      this.fetch().then(
        (stores) => {
          const { id, ext_id } = data.payload ?? {};
          const store = stores.find((one) => (id ? isSameNumber(one.id, id) : isSameNumber(one.ext_id, ext_id)));
          if (store) this.send(EventType.STORE, this.simplifyStoreDetails(store));
        },
        () => {},
      ),
    );
  }

  get distanceUnits(): DistanceUnits {
    return this.services.config.useKMForStoreSelectorUnits ? 'kilometers' : 'miles';
  }

  /** No store offers what it can't do. */
  async fetch(query: Query = {}): Promise<readonly Store[]> {
    const { banner, showEcommerce } = this.services.config;
    const { items } = await this.services.rest<ListReply<Store>>('GET', ['stores'], {
      query: { ...query, ...(banner && { banner }), ...(showEcommerce && { show_ecommerce: true }) },
    });
    this.stores = items.map((store) => ({
      ...store,
      show_pickup: store.has_pickup && store.show_pickup,
      show_delivery: store.has_delivery && store.show_delivery,
    }));
    return this.stores;
  }

  fetchBanners(query: Query): Promise<BannersReply> {
    return this.services.rest('GET', ['stores', 'retailer_slugs'], { query });
  }

  /** Whether the store brings orders to that postal code. */
  async validateDelivery(postalCode: string, storeId: number): Promise<DeliveryValidation> {
    const stores = await this.fetch({ delivery_postal_code: postalCode, show_delivery: true });
    if (!stores.length) return { isValid: false, errorType: 'NO_STORES_FOUND' };
    return stores.some(({ id }) => id === storeId)
      ? { isValid: true }
      : { isValid: false, errorType: 'STORE_NOT_IN_THE_LIST' };
  }

  /** The stores that are no farther away than `range`, each with its distance as text. */
  getStoresWithinRange({ stores, location, range }: { stores: readonly Store[]; location: Position; range: number }) {
    const distances = new Map(
      stores.map((store) => [store.id, distanceBetween(location, store.location, this.distanceUnits)]),
    );
    this.storeDistanceReferenceMap = { ...this.storeDistanceReferenceMap, ...Object.fromEntries(distances) };
    return stores.flatMap((store): Store[] => {
      const distance = distances.get(store.id) ?? Number.NaN;
      return distance <= range ? [{ ...store, distance: distanceText(distance) }] : [];
    });
  }

  /** The stores as they are listed: around the location, or those that the text is found in. */
  filterStores(filter: StoreFilter) {
    const { allStores, location } = filter;
    if (!location) return orderStores(filter);
    const range = this.services.config.storeSearchRange;
    const near = this.getStoresWithinRange({ stores: allStores, location, range });
    const distanceOf = ({ id }: Store) => this.storeDistanceReferenceMap[id] ?? 0;
    return orderStores(
      filter,
      near.sort((one, other) => distanceOf(one) - distanceOf(other)),
    );
  }

  /** Where a text that the shopper typed is; nothing when the map service doesn't know. */
  async getAddressCoordinates(searchText: string): Promise<Partial<Position>> {
    const { api, config } = this.services;
    if (!config.outsideHosts.maps) return {};
    const [place] = (await api.getGeocodeAddress(searchText)).features;
    return place ? { longitude: place.center[0], latitude: place.center[1] } : {};
  }

  /** A store as host pages are told of it. */
  simplifyStoreDetails(store: Store) {
    const { id, ext_id, href, name, phone_number, address, location, store_hours, external_url } = store;
    return { id, ext_id, href, name, phone_number, address, location, store_hours, external_url };
  }

  private send(eventType: EventType, payload: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }
}

const isSameNumber = (one: unknown, other: unknown) =>
  Number.parseInt(String(one), 10) === Number.parseInt(String(other), 10);
