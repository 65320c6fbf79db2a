/*
 * Keeps the visible part of the map in state and passes it to `StoreMap`. The view changes when a
 * new `currentLocation` arrives or a pin is clicked; a click also reports the store to the parent.
 */
import { observer } from 'mobx-react-lite';
import { useCallback, useState } from 'react';
import type { Store } from '../../../../shared/records/store';
import type { Position } from '../distance';
import { type MapView, StoreMap } from './StoreMap';

interface StoresMapProps {
  mapId: string;
  initialZoom?: number;
  stores: readonly Store[];
  selectedStore?: Store;
  currentLocation?: Position;
  onStoreSelect: (store: Store) => void;
}

/** Center of the United States. */
const US_CENTER = { longitude: -95.665, latitude: 37.6 };

/** `StoreMap` that highlights the selected store and follows the current location. */
export const StoresMap = observer(function StoresMap(props: StoresMapProps) {
  const { mapId, initialZoom, stores, selectedStore, currentLocation, onStoreSelect } = props;
  // `||` also replaces a zoom of 0.
  const [view, setView] = useState<MapView>({ center: currentLocation ?? US_CENTER, zoom: initialZoom || 7 });
  const chosen = selectedStore?.id;
  // Changes only with the chosen id, so other renders leave the pins alone.
  const getPin = useCallback((store: Store) => (store.id === chosen ? 'active' : 'pickup'), [chosen]);

  const [lastLocation, setLastLocation] = useState(currentLocation);
  // Compares by reference, so a new object with equal coordinates centers the map again. Clearing
  // the location keeps the view.
  if (currentLocation !== lastLocation) {
    setLastLocation(currentLocation);
    if (currentLocation) setView({ center: currentLocation, zoom: initialZoom || 10 });
  }

  const select = (store: Store) => {
    // Without a zoom, the current one stays.
    setView({ center: store.location });
    onStoreSelect(store);
  };
  return <StoreMap id={mapId} view={view} stores={stores} getPin={getPin} onStoreSelect={select} />;
});
