import { useEffect, useEffectEvent, useState } from 'react';

interface Outcome<Value> {
  value?: Value;
  /** Reason of the rejection. The error message has already been shown. */
  failure?: unknown;
  /** The last received value: like `value`, but kept while the value of another key is loading. */
  lastValue?: Value;
}

interface Fetched<Value> extends Outcome<Value> {
  /** Discards all values and fetches again. */
  retry: () => void;
}

/**
 * Fetches once per key. `value` and `failure` are `undefined` until the response arrives. Responses for an earlier key
 * are ignored.
 */
export function useFetched<Value>(key: string | number, fetch: () => Promise<Value>): Fetched<Value> {
  const [attempts, setAttempts] = useState(0);
  const requestKey = `${key} ${attempts}`;
  const [latest, setLatest] = useState<Outcome<Value> & { requestKey: string }>();
  const start = useEffectEvent(fetch);
  useEffect(() => {
    let isCurrent = true;
    start().then(
      (value) => isCurrent && setLatest({ requestKey, value, lastValue: value }),
      (failure) => isCurrent && setLatest((previous) => ({ requestKey, failure, lastValue: previous?.lastValue })),
    );
    return () => {
      isCurrent = false;
    };
  }, [requestKey]);
  function retry() {
    setLatest(undefined);
    setAttempts(attempts + 1);
  }
  return latest?.requestKey === requestKey ? { ...latest, retry } : { lastValue: latest?.lastValue, retry };
}
