import { observer } from 'mobx-react-lite';
import type { Store } from '../../../../shared/records/store';
import { lazyComponent } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import type { Position } from '../distance';
import './StoreMap.css';

/** A center, by default with the current zoom, or an area: [west, south, east, north]. */
export type MapView =
  { center: Position; zoom?: number } | { bbox: [number, number, number, number]; maxZoom?: number };

export type StorePin = 'active' | 'pickup' | 'plain';

export interface StoreMapProps {
  id: string;
  /** Visible part of the map. A new object starts an animation to it. */
  view: MapView;
  stores: readonly Store[];
  /** Returns the style of a store's pin. Must be memoized, else every render redraws all pins. */
  getPin: (store: Store) => StorePin;
  onStoreSelect: (store: Store) => void;
}

const Placeholder = ({ id }: StoreMapProps) => <div id={id} className="store-map" />;

const InteractiveMap = lazyComponent(() => import('./InteractiveMap').then((code) => code.InteractiveMap), Placeholder);

/** Interactive map with a pin for each store. The map library is lazy-loaded. */
export const StoreMap = observer(function StoreMap(props: StoreMapProps) {
  const { config } = useServices();
  return config.outsideHosts.maps ? <InteractiveMap {...props} /> : null;
});
