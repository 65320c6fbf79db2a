import { Map as LiveMap, type LngLatLike, Marker, NavigationControl, setWorkerUrl } from 'maplibre-gl';
import workerAddress from 'maplibre-gl/dist/maplibre-gl-worker.mjs?url';
import { getImageUrl } from '../../../../shared/images/assets';
import type { Store } from '../../../../shared/records/store';
import type { Services } from '../../../../shell/services';
import { getMapResourceUrl } from './mapResourceUrl';
import type { MapView, StorePin } from './StoreMap';
import { texts } from './texts';
import 'maplibre-gl/dist/maplibre-gl.css';

setWorkerUrl(workerAddress);

const PIN_IMAGES = { active: 'map-pin-active', pickup: 'map-pin-hasPickup', plain: 'map-pin' };

const toLngLat = ({ latitude, longitude }: Store['location']): LngLatLike => [Number(longitude), Number(latitude)];

/** Interactive map with a pin for each store. */
export class PinMap {
  private readonly map: LiveMap;
  private pins: Marker[] = [];
  private hasView = false;

  constructor(container: HTMLElement, { config, mobileService }: Services) {
    const { mapboxglAccessToken, outsideHosts } = config;
    this.map = new LiveMap({
      container,
      // One finger or the mouse wheel scrolls the page. In narrow windows there is no space beside the map to do so.
      cooperativeGestures: mobileService.isMobile || window.innerWidth < 600,
      locale: { 'Map.Title': texts.aria.mapAlt },
      style: `${outsideHosts.maps}/styles/v1/mapbox/streets-v9`,
      transformRequest: (url) => ({ url: getMapResourceUrl(url, outsideHosts.maps, mapboxglAccessToken) }),
    });
    this.map.addControl(new NavigationControl({ showCompass: false }));
  }

  /** The first view is shown without animation. */
  showView(view: MapView) {
    const animate = this.hasView;
    this.hasView = true;
    if ('bbox' in view) this.map.fitBounds(view.bbox, { maxZoom: view.maxZoom, animate });
    else this.map.flyTo({ center: toLngLat(view.center), zoom: view.zoom ?? this.map.getZoom(), animate });
  }

  /** Replaces all pins. */
  setPins(stores: readonly Store[], getPin: (store: Store) => StorePin, onSelect: (store: Store) => void) {
    for (const pin of this.pins) pin.remove();
    this.pins = stores
      .filter(({ location }) => Number(location.latitude) && Number(location.longitude))
      .map((store) => {
        const element = Object.assign(document.createElement('button'), {
          type: 'button',
          id: `store-marker-${store.id}`,
          className: 'store-marker',
          // The list beside the map has the same stores, and there may be hundreds.
          tabIndex: -1,
          ariaLabel: store.name || store.address.address1,
          onclick: () => onSelect(store),
        });
        element.style.backgroundImage = `url("${getImageUrl(`images/${PIN_IMAGES[getPin(store)]}`)}")`;
        return new Marker({ element, anchor: 'bottom' }).setLngLat(toLngLat(store.location)).addTo(this.map);
      });
  }

  remove() {
    this.map.remove();
  }
}
