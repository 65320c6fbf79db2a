/*
 * Wraps a MapLibre map that shows stores as clickable pins. The constructor builds the map in the
 * given element, `look` moves it and `setPins` swaps the markers. The instance owns its map and
 * markers, and `remove` ends its use.
 */
import { Map as LiveMap, type LngLatLike, Marker, NavigationControl, setWorkerUrl } from 'maplibre-gl';
import workerAddress from 'maplibre-gl/dist/maplibre-gl-worker.mjs?url';
import type { Store } from '../../../../shared/records/store';
import type { Services } from '../../../../shell/services';
import { mapAddress } from './mapAddress';
import type { MapView, StorePin } from './StoreMap';
import { texts } from './texts';
import 'maplibre-gl/dist/maplibre-gl.css';

// Set when the module loads, so it is in place before a map starts its workers.
setWorkerUrl(workerAddress);

const PIN_IMAGES = { active: 'map-pin-active', pickup: 'map-pin-hasPickup', plain: 'map-pin' };

/**
 * The library expects longitude first, and coordinates may be strings.
 */
const place = ({ latitude, longitude }: Store['location']): LngLatLike => [Number(longitude), Number(latitude)];

/** A map in an element of the page, with pins for stores. */
export class DrawnMap {
  private readonly map: LiveMap;
  private pins: Marker[] = [];
  /**
   * True once `look` has been called.
   */
  private isPlaced = false;

  constructor(
    container: HTMLElement,
    private readonly services: Services,
  ) {
    const { config, mobileService } = services;
    const { mapboxglAccessToken, outsideHosts } = config;
    this.map = new LiveMap({
      container,
      // One finger scrolls the page, two move the map.
      cooperativeGestures: mobileService.isMobile,
      locale: { 'Map.Title': texts.aria.mapAlt },
      style: `${outsideHosts.maps}/styles/v1/mapbox/streets-v9`,
      // Runs for each request of the library, so style, tiles and fonts all pass through
      // `mapAddress`.
      transformRequest: (address) => ({ url: mapAddress(address, outsideHosts.maps, mapboxglAccessToken) }),
    });
    this.map.addControl(new NavigationControl({ showCompass: false }));
  }

  /** The first place shows at once; from there the map flies. */
  look(view: MapView) {
    // Read before the flag is set; otherwise the first call would animate, too.
    const animate = this.isPlaced;
    this.isPlaced = true;
    // A `bbox` is fitted into the map with `maxZoom` as the upper limit; a center without a zoom
    // keeps the current one.
    if ('bbox' in view) this.map.fitBounds(view.bbox, { maxZoom: view.maxZoom, animate });
    else this.map.flyTo({ center: place(view.center), zoom: view.zoom ?? this.map.getZoom(), animate });
  }

  /** In place of those that were there. */
  setPins(stores: readonly Store[], pinOf: (store: Store) => StorePin, onSelect: (store: Store) => void) {
    const { utilService } = this.services;
    // Markers stay on the map until removed, and their references are lost once `pins` is
    // overwritten.
    for (const pin of this.pins) pin.remove();
    // Stores with a missing, non-numeric or zero coordinate get no pin.
    this.pins = stores
      .filter(({ location }) => Number(location.latitude) && Number(location.longitude))
      .map((store) => {
        const element = Object.assign(document.createElement('button'), {
          type: 'button',
          id: `store-marker-${store.id}`,
          className: 'store-marker',
          ariaLabel: store.name || store.address.address1,
          onclick: () => onSelect(store),
        });
        element.style.backgroundImage = `url("${utilService.loadAssetImage(`images/${PIN_IMAGES[pinOf(store)]}`)}")`;
        // The bottom edge of the image, not its middle, marks the location.
        return new Marker({ element, anchor: 'bottom' }).setLngLat(place(store.location)).addTo(this.map);
      });
  }

  remove() {
    this.map.remove();
  }
}
