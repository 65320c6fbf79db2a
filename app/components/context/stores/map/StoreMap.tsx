import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import type { Store } from '../../../../shared/records/store';
import { useServices } from '../../../../shell/services';
import type { Position } from '../distance';
import type { PinMap } from './pinMap';
import './StoreMap.css';
import { texts } from './texts';

/** A place, by default as near as the map is already, or all of an area: west, south, east, north. */
export type MapView =
  { center: Position; zoom?: number } | { bbox: [number, number, number, number]; maxZoom?: number };

export type StorePin = 'active' | 'pickup' | 'plain';

interface StoreMapProps {
  id: string;
  /** What the map shows. When another record is given, it flies there. */
  view: MapView;
  stores: readonly Store[];
  /** The look of a store's pin. Keep the function between two draws, else all pins are drawn anew. */
  getPin: (store: Store) => StorePin;
  onStoreSelect: (store: Store) => void;
}

/** A live map with the stores. Its library is fetched with the first one that shows. */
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
      console.error('The map cannot be drawn:', reason);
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
  // Without a map service there is none.
  if (!config.outsideHosts.maps) return null;
  if (hasFailed) return <Alert type="warning">{texts.defaultErrorDescription}</Alert>;
  return <div id={id} ref={element} className="store-map" />;
});
