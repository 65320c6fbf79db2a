import { useEffect, useMemo, useRef, useState } from 'react';
import { useServices } from '../../shell/services';

interface SetStored<Value> {
  (value: Value): void;
  /** Back to the initial value. */
  reset: () => void;
}

/** A state that outlives the visit. The last answer tells whether the storage is done with reading or writing. */
export function useStoredState<Value>(key: string, initial: Value | (() => Value)): [Value, SetStored<Value>, boolean] {
  const { storage } = useServices();
  const [initialValue] = useState(initial);
  const [value, setValue] = useState(initialValue);
  const [isLoaded, setLoaded] = useState(false);
  /** What was set holds over what a read that is still on its way brings. */
  const wasSet = useRef(false);

  useEffect(() => {
    let isCurrent = true;
    wasSet.current = false;
    storage.getItem<Value>(key).then((stored) => {
      if (!isCurrent || wasSet.current) return;
      if (stored) setValue(stored);
      setLoaded(true);
    });
    return () => {
      isCurrent = false;
    };
  }, [key, storage]);

  const set = useMemo(() => {
    async function store(next: Value) {
      wasSet.current = true;
      setLoaded(false);
      setValue(() => next);
      await storage.setItem(key, next);
      setLoaded(true);
    }
    return Object.assign(store, { reset: () => store(initialValue) });
  }, [key, storage, initialValue]);
  return [value, set, isLoaded];
}
