import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import type { Store } from '../../../../shared/records/store';
import { useServices } from '../../../../shell/services';
import type { Position } from '../distance';
import type { PinMap } from './pinMap';
import './StoreMap.css';
import { texts } from './texts';

/** A center, by default with the current zoom, or an area: [west, south, east, north]. */
export type MapView =
  { center: Position; zoom?: number } | { bbox: [number, number, number, number]; maxZoom?: number };

export type StorePin = 'active' | 'pickup' | 'plain';

interface StoreMapProps {
  id: string;
  /** Visible part of the map. A new object starts an animation to it. */
  view: MapView;
  stores: readonly Store[];
  /** Returns the style of a store's pin. Must be memoized, else every render redraws all pins. */
  getPin: (store: Store) => StorePin;
  onStoreSelect: (store: Store) => void;
}

/** Interactive map with a pin for each store. The map library is lazy-loaded. */
export const StoreMap = observer(function StoreMap({ id, view, stores, getPin, onStoreSelect }: StoreMapProps) {
  const services = useServices();
  const element = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<PinMap>();
  const [hasFailed, setFailed] = useState(false);
  const select = useEffectEvent(onStoreSelect);

  useEffect(() => {
    let isUnmounted = false;
    let created: PinMap | undefined;
    const draw = async () => {
      if (!element.current) return;
      const { PinMap } = await import('./pinMap');
      if (isUnmounted || !element.current) return;
      created = new PinMap(element.current, services);
      setMap(created);
    };
    draw().catch((reason) => {
      console.error('Could not load the map:', reason);
      setFailed(true);
    });
    return () => {
      isUnmounted = true;
      created?.remove();
    };
  }, [services]);

  useEffect(() => map?.showView(view), [map, view]);
  useEffect(() => map?.setPins(stores, getPin, (store) => select(store)), [map, stores, getPin]);

  const { config } = services;
  if (!config.outsideHosts.maps) return null;
  if (hasFailed) return <Alert type="warning">{texts.defaultErrorDescription}</Alert>;
  return <div id={id} ref={element} className="store-map" />;
});
