/*
 * Binds the imperative `PinMap` to React. The first effect creates the map in the rendered element
 * and stores it in state, which makes the two later effects run again and apply the view and the
 * pins. If creation throws, a warning replaces the map.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import { useServices } from '../../../../shell/services';
import { PinMap } from './pinMap';
import type { StoreMapProps } from './StoreMap';
import { texts } from './texts';

export const InteractiveMap = observer(function InteractiveMap(props: StoreMapProps) {
  const { id, view, stores, getPin, onStoreSelect } = props;
  const services = useServices();
  const element = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<PinMap>();
  const [hasFailed, setFailed] = useState(false);
  // Lets pins call the latest `onStoreSelect` without listing it as a dependency, so a new
  // callback doesn't redraw them.
  const select = useEffectEvent(onStoreSelect);

  useEffect(() => {
    if (!element.current) return;
    try {
      const created = new PinMap(element.current, services);
      setMap(created);
      return () => created.remove();
    } catch (reason) {
      console.error('Could not show the map:', reason);
      setFailed(true);
    }
  }, [services]);

  // Does nothing until `map` is set.
  useEffect(() => map?.showView(view), [map, view]);
  useEffect(() => map?.setPins(stores, getPin, (store) => select(store)), [map, stores, getPin]);

  if (hasFailed) return <Alert type="warning">{texts.defaultErrorDescription}</Alert>;
  return <div id={id} ref={element} className="store-map" />;
});
