import { useEffect, useEffectEvent, useState } from 'react';

interface Answer<Value> {
  value?: Value;
  /** Why there is no value. The request itself has told the shopper. */
  failure?: unknown;
}

/**
 * Asks once for each key. Nothing is known until the answer has come; one that comes after the key has changed, or after
 * the component has gone, changes nothing.
 */
export function useFetched<Value>(key: string | number, ask: () => Promise<Value>): Answer<Value> {
  const [known, setKnown] = useState<Answer<Value> & { key: typeof key }>();
  const start = useEffectEvent(ask);
  useEffect(() => {
    let isCurrent = true;
    const take = (answer: Answer<Value>) => isCurrent && setKnown({ key, ...answer });
    start().then(
      (value) => take({ value }),
      (failure) => take({ failure }),
    );
    return () => {
      isCurrent = false;
    };
  }, [key]);
  return known?.key === key ? known : {};
}
