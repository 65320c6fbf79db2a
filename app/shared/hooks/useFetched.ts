import { useEffect, useEffectEvent, useState } from 'react';

interface Outcome<Value> {
  value?: Value;
  /** Why there is no value. The request itself has told the shopper. */
  failure?: unknown;
}

interface Fetched<Value> extends Outcome<Value> {
  /** Asks once more. */
  retry: () => void;
}

/**
 * Asks once for each key. Nothing is known until the answer has come; one that comes after the key has changed, or after
 * the component has gone, changes nothing.
 */
export function useFetched<Value>(key: string | number, ask: () => Promise<Value>): Fetched<Value> {
  const [tries, setTries] = useState(0);
  const question = `${key} ${tries}`;
  const [known, setKnown] = useState<Outcome<Value> & { question: string }>();
  const start = useEffectEvent(ask);
  useEffect(() => {
    let isCurrent = true;
    const take = (answer: Outcome<Value>) => isCurrent && setKnown({ question, ...answer });
    start().then(
      (value) => take({ value }),
      (failure) => take({ failure }),
    );
    return () => {
      isCurrent = false;
    };
  }, [question]);
  const retry = () => setTries(tries + 1);
  return known?.question === question ? { ...known, retry } : { retry };
}
