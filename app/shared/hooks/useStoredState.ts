import { useEffect, useMemo, useRef, useState } from 'react';
import { useServices } from '../../shell/services';

interface SetStored<Value> {
  (value: Value): void;
  /** Resets to the initial value. */
  reset: () => void;
}

/** State that is persisted in the storage. The third value is false while reading or writing. */
export function useStoredState<Value>(key: string, initial: Value | (() => Value)): [Value, SetStored<Value>, boolean] {
  const { storage } = useServices();
  const [initialValue] = useState(initial);
  const [value, setValue] = useState(initialValue);
  const [isLoaded, setLoaded] = useState(false);
  /** A pending read must not overwrite a newer value. */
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
