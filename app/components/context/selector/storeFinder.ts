import { makeAutoObservable } from 'mobx';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import type { Position } from '../stores/distance';
import { filterStores, moveStoreToFront, type StoreFilter } from '../stores/filterStores';
import type { MapView } from '../stores/map/StoreMap';
import { updateHomeStore } from './saveChoice';
import type { SelectorFrame } from './selectorFrame';
import { texts } from './texts';

/** Time to wait for the position before the list is shown without it, in milliseconds. */
const INITIAL_POSITION_TIMEOUT = 3000;
/** Delay before the loading indicator is shown, in milliseconds. */
const LOADING_DELAY = 500;
/** Hides the loading indicator if the browser's permission prompt is not answered, in milliseconds. */
const POSITION_TIMEOUT = 15_000;
const ZOOM = 7;

const requestPosition = (found: (position: Position) => void, denied: () => void) =>
  navigator.geolocation.getCurrentPosition(({ coords }) => found(coords), denied, { enableHighAccuracy: true });

/** Store search with list and map. */
export class StoreFinder {
  readonly supportsGeolocation = 'geolocation' in navigator;
  /** In display order; `null` while loading. */
  stores: readonly Store[] | null = null;
  /** True if the stores couldn't be fetched. */
  hasFailed = false;
  /** The last store clicked on the map or in the list. */
  currentStore: Store | undefined = undefined;
  /** True if the position comes from the device. */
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
      onlyShowPickup: services.shoppingContextService.effectiveMode === 'pickup',
    };
    makeAutoObservable<this, 'positionTimer' | 'searchCount'>(
      this,
      { supportsGeolocation: false, positionTimer: false, searchCount: false },
      { deep: false, autoBind: true },
    );
  }

  get shownStores() {
    const { banner_slug, onlyShowPickup } = this.storeFilters;
    return (this.stores ?? []).filter(
      ({ show_pickup, store_banner }) =>
        (!onlyShowPickup || show_pickup) && (!banner_slug || banner_slug === store_banner?.key),
    );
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

  /** Lists the stores around the searched place or, without search text, around the shopper. */
  async search() {
    const search = ++this.searchCount;
    const { terms, location } = this;
    this.currentStore = undefined;
    const byText = this.filter({});
    // Without a position, the text is first matched with the stores' records. Only if there is no match, it is
    // geocoded.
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

  /**
   * Resolves to the position of the searched place and shows it on the map. `undefined` if unknown or after an error.
   */
  private async geocodeAddress(text: string): Promise<Position | undefined> {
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

  /** Toggles the filter for stores with pickup. */
  async filterMarkers() {
    this.storeFilters = { ...this.storeFilters, onlyShowPickup: !this.storeFilters.onlyShowPickup };
    this.stores = null;
    await this.fetchStores();
    if (!this.hasFailed) await this.search();
  }

  updateBannerFilter(slug: string) {
    this.storeFilters = { ...this.storeFilters, banner_slug: slug };
  }

  isStoreSelectable({ show_catering, show_pickup }: Store) {
    const offers = { instore: true, delivery: true, pickup: show_pickup, catering: show_catering };
    return Boolean(offers[this.services.shoppingContextService.effectiveMode]);
  }

  /** A second click clears the selection. */
  selectStoreList(store: Store) {
    this.currentStore = this.currentStore?.id === store.id ? undefined : store;
    if (this.isStoreSelectable(store)) void updateHomeStore(this.services, this.frame, store);
  }

  selectMarker(store: Store) {
    this.view = { center: store.location };
    this.selectStoreList(store);
    if (this.stores) this.stores = moveStoreToFront(store.id, this.stores);
  }

  setTerms(text: string) {
    this.terms = text;
  }

  private async fetchStores() {
    const { shoppingContextService, storesService } = this.services;
    const { effectiveMode: mode } = shoppingContextService;
    const { onlyShowPickup } = this.storeFilters;
    const isOutdated = () => onlyShowPickup !== this.storeFilters.onlyShowPickup;
    this.hasFailed = false;
    try {
      const stores = await storesService.fetch({
        ...(mode !== 'instore' && { show_ecommerce: true }),
        ...(mode === 'catering' && { show_catering: true }),
        ...(mode === 'pickup' && onlyShowPickup && { show_pickup: true }),
      });
      if (!isOutdated()) this.allStores = stores;
    } catch {
      if (!isOutdated()) this.hasFailed = true;
    }
  }

  private filter(filter: Partial<StoreFilter>) {
    return filterStores(this.services, {
      allStores: this.allStores,
      searchTerm: this.terms,
      intent: this.services.shoppingContextService.effectiveMode,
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
    // Doesn't wait while the browser shows its permission prompt.
    const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined);
    if (permission?.state === 'prompt') this.searchWithoutPosition();
  }

  /** Also applies a late position: the list is sorted again. */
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
