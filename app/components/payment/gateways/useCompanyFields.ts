import { useEffect, useEffectEvent, useState } from 'react';

/** Milliseconds in which a company's fields must be there. */
const LIMIT = 30_000;

interface CompanyFields {
  /** Has them drawn. They are there when it is done, or when it calls `ready`; gives what takes them away again. */
  draw: (ready: () => void, isOver: () => boolean) => Promise<(() => void) | undefined>;
  /** The shopper has the form before him: who opens it again tries again. */
  isOpen?: boolean;
  onReady?: () => void;
  onFail?: (failure: unknown) => void;
}

/** Fields that a card company draws into the page. React never draws what stands in them. */
export function useCompanyFields({ draw, isOpen, onReady, onFail }: CompanyFields) {
  const [tries, setTries] = useState(0);
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');

  const start = useEffectEvent(draw);
  const settle = useEffectEvent((next: 'ready' | 'failed', failure?: unknown) => {
    setState(next);
    if (next === 'ready') onReady?.();
    else onFail?.(failure);
  });
  useEffect(() => {
    let isOver = false;
    let end: (() => void) | undefined;
    const fail = (failure?: unknown) => !isOver && settle('failed', failure);
    const limit = setTimeout(fail, LIMIT);
    const ready = () => {
      clearTimeout(limit);
      if (!isOver) settle('ready');
    };
    start(ready, () => isOver).then((clear) => {
      end = clear;
      if (isOver) end?.();
    }, fail);
    return () => {
      isOver = true;
      clearTimeout(limit);
      end?.();
    };
  }, [tries]);

  function retry() {
    setState('loading');
    setTries((count) => count + 1);
  }
  const reopen = useEffectEvent(() => {
    if (state === 'failed') retry();
  });
  useEffect(() => {
    if (isOpen) reopen();
  }, [isOpen]);

  return { state, retry };
}
