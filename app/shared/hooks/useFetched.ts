import { useEffect, useEffectEvent, useState } from 'react';

interface Outcome<Value> {
  value?: Value;
  /** Reason of the rejection. The error message has already been shown. */
  failure?: unknown;
}

interface Fetched<Value> extends Outcome<Value> {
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
    const store = (outcome: Outcome<Value>) => isCurrent && setLatest({ requestKey, ...outcome });
    start().then(
      (value) => store({ value }),
      (failure) => store({ failure }),
    );
    return () => {
      isCurrent = false;
    };
  }, [requestKey]);
  const retry = () => setAttempts(attempts + 1);
  return latest?.requestKey === requestKey ? { ...latest, retry } : { retry };
}
