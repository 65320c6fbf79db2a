import { makeAutoObservable } from 'mobx';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import type { Position } from '../stores/distance';
import { filterStores, moveStoreToFront, type StoreFilter } from '../stores/filterStores';
import type { MapView } from '../stores/map/StoreMap';
import { updateHomeStore } from './saveChoice';
import type { SelectorFrame } from './selectorFrame';
import { texts } from './texts';

/** How long the list waits for the shopper's position when it opens. */
const INITIAL_POSITION_TIMEOUT = 3000;
/** An answer that comes sooner shows no loading sign. */
const LOADING_DELAY = 500;
/** The list comes back when the browser's question stays unanswered. */
const POSITION_TIMEOUT = 15_000;
const ZOOM = 7;

const requestPosition = (found: (position: Position) => void, refused: () => void) =>
  navigator.geolocation.getCurrentPosition(({ coords }) => found(coords), refused, { enableHighAccuracy: true });

/** The stores around a place, in a list and on a map, for the shopper to pick his own. */
export class StoreFinder {
  readonly supportsGeolocation = 'geolocation' in navigator;
  /** In the order in which they are listed; none until they are there. */
  stores: readonly Store[] | null = null;
  /** The list can't be had. */
  hasFailed = false;
  /** The store that the shopper pressed last on the map or in the list. */
  currentStore: Store | undefined = undefined;
  /** The device has said where it is. */
  preciseLocation = false;
  locationLookupInProgress = false;
  terms = '';
  showMap: boolean;
  view: MapView | undefined = undefined;
  storeFilters: { banner_slug: string; onlyShowPickup: boolean };
  allStores: readonly Store[] = [];
  private location: Position | undefined = undefined;
  private searchCount = 0;
  private positionTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly services: Services,
    private readonly frame: SelectorFrame,
  ) {
    const { hideStoreSelectorMapOnInit, multipleBanners } = services.config;
    const { banners, enabled, enableNonTabulatedView } = multipleBanners;
    this.showMap = !hideStoreSelectorMapOnInit;
    this.storeFilters = {
      banner_slug: (enabled && enableNonTabulatedView && banners[0]?.bannerSlug) || '',
      onlyShowPickup: frame.shopContextIntent === 'pickup',
    };
    makeAutoObservable<this, 'positionTimer' | 'searchCount'>(
      this,
      { supportsGeolocation: false, positionTimer: false, searchCount: false },
      { deep: false, autoBind: true },
    );
  }

  get savingId() {
    return this.frame.pickedStore;
  }

  get distanceUnitsAbbreviation() {
    return this.services.config.useKMForStoreSelectorUnits ? 'km' : 'm';
  }

  get shownStores() {
    return (this.stores ?? []).filter(this.storeFilterFn);
  }

  async start() {
    await this.fetchStores();
    if (this.hasFailed) return;
    const nearest = this.services.auth.user?.store ?? this.allStores[0];
    if (nearest) this.view = { center: nearest.location, zoom: ZOOM };
    await this.locate();
  }

  dispose() {
    clearTimeout(this.positionTimer);
  }

  /** Lists the stores around the place of the text, else around the shopper. */
  async search() {
    const search = ++this.searchCount;
    const { terms, location } = this;
    this.currentStore = undefined;
    const byText = this.filter({});
    // Without a position the text is looked for in the stores' records; a place without a store is sought on the map.
    const needsGeocoding = terms && (location || !byText.stores.length);
    if (needsGeocoding) this.stores = null;
    const place = needsGeocoding ? await this.geocodeAddress(terms) : location;
    if (search !== this.searchCount) return;
    const { stores, matchedStore } = place
      ? this.filter({
          location: place,
          returnMatchedFor: terms ? 'SEARCH_BASED' : this.preciseLocation ? 'LOCATION_BASED' : 'DEFAULT',
        })
      : byText;
    this.stores = stores;
    if (matchedStore) this.view = { center: matchedStore.location, zoom: ZOOM };
  }

  /** Where the text is; the map shows it. Nothing when the map service doesn't know or can't be asked. */
  async geocodeAddress(text: string): Promise<Position | undefined> {
    const place = await this.services.storesService.geocode(text).catch(() => undefined);
    if (!place) return undefined;
    const { bbox, center } = place;
    this.view = bbox ? { bbox, maxZoom: ZOOM } : { center };
    return center;
  }

  useMyLocation() {
    if (this.positionTimer || !this.supportsGeolocation) return;
    this.terms = '';
    this.positionTimer = setTimeout(this.showLookup, LOADING_DELAY);
    requestPosition(this.applyPosition, this.handlePositionDenied);
  }

  toggleMap() {
    this.showMap = !this.showMap;
  }

  /** Stores without pickup are listed too, or not any more. */
  async filterMarkers() {
    this.storeFilters = { ...this.storeFilters, onlyShowPickup: !this.storeFilters.onlyShowPickup };
    this.stores = null;
    await this.fetchStores();
    if (!this.hasFailed) await this.search();
  }

  updateBannerFilter(slug: string) {
    this.storeFilters = { ...this.storeFilters, banner_slug: slug };
  }

  storeFilterFn(store: Store) {
    const { banner_slug, onlyShowPickup } = this.storeFilters;
    return (!onlyShowPickup || store.show_pickup) && (!banner_slug || banner_slug === store.store_banner?.key);
  }

  isStoreSelectable(store: Store) {
    const mode = this.frame.shopContextIntent;
    return (mode === 'pickup' && store.show_pickup) || (mode === 'catering' && Boolean(store.show_catering));
  }

  /** A second press takes the mark away. */
  selectStoreList(store: Store) {
    this.currentStore = this.currentStore?.id === store.id ? undefined : store;
    if (this.frame.shopContextIntent !== 'pickup' || store.show_pickup) void this.updateHomeStore(store);
  }

  selectMarker(store: Store) {
    this.view = { center: store.location };
    this.selectStoreList(store);
    if (this.stores) this.stores = moveStoreToFront(store.id, this.stores);
  }

  updateHomeStore(store: Store) {
    return updateHomeStore(this.services, this.frame, store);
  }

  /** Until another one is chosen, the shopper keeps his own. */
  shopAnotherWay() {
    this.frame.setShoppingSelectorStage('shoppingContext');
  }

  setTerms(text: string) {
    this.terms = text;
  }

  private async fetchStores() {
    const { shopContextIntent: mode } = this.frame;
    const { onlyShowPickup } = this.storeFilters;
    this.hasFailed = false;
    try {
      const stores = await this.services.storesService.fetch({
        ...(mode !== 'instore' && { show_ecommerce: true }),
        ...(mode === 'catering' && { show_catering: true }),
        ...(mode === 'pickup' && onlyShowPickup && { show_pickup: true }),
      });
      if (onlyShowPickup === this.storeFilters.onlyShowPickup) this.allStores = stores;
    } catch {
      this.hasFailed = true;
    }
  }

  private filter(filter: Partial<StoreFilter>) {
    return filterStores(this.services, {
      allStores: this.allStores,
      searchTerm: this.terms,
      intent: this.frame.shopContextIntent,
      storeID: this.services.auth.getStore(),
      ...filter,
    });
  }

  private async locate() {
    const { auth, config } = this.services;
    const store = config.useLastStoreForGeolocation ? auth.user?.store : undefined;
    if (store || !this.supportsGeolocation) {
      this.location = store?.location;
      return this.search();
    }
    this.positionTimer = setTimeout(this.searchWithoutPosition, INITIAL_POSITION_TIMEOUT);
    requestPosition(this.applyPosition, this.searchWithoutPosition);
    // Nobody has to answer the browser's question to see the stores.
    const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined);
    if (permission?.state === 'prompt') this.searchWithoutPosition();
  }

  /** One that comes late still orders the list. */
  private applyPosition(position: Position) {
    this.stopPositionLookup();
    this.location = position;
    this.preciseLocation = true;
    void this.search();
  }

  private searchWithoutPosition() {
    if (!this.positionTimer) return;
    this.stopPositionLookup();
    void this.search();
  }

  private handlePositionDenied() {
    const { errorModalService } = this.services;
    const { close, grantAccess, locationAccessNeeded } = texts;
    this.preciseLocation = false;
    this.stopPositionLookup();
    void this.search();
    errorModalService.open(locationAccessNeeded, close, undefined, grantAccess).catch(() => {});
  }

  private stopPositionLookup() {
    clearTimeout(this.positionTimer);
    this.positionTimer = undefined;
    this.locationLookupInProgress = false;
  }

  private showLookup() {
    this.locationLookupInProgress = true;
    this.positionTimer = setTimeout(this.stopPositionLookup, POSITION_TIMEOUT);
  }
}
