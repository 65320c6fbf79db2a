import { useEffect, useEffectEvent, useState } from 'react';
import { PROVIDER_TIMEOUT } from './withProviderTimeout';

interface ProviderFieldsOptions {
  /** Has them drawn. They are there when it is done, or when it calls `ready`; gives what takes them away again. */
  draw: (ready: () => void, isOver: () => boolean) => Promise<(() => void) | undefined>;
  /** The shopper has the form before him: who opens it again tries again. */
  isOpen?: boolean;
  onReady?: () => void;
  onFail?: (failure: unknown) => void;
}

/** Fields that a card company draws into the page. React never draws what stands in them. */
export function useProviderFields({ draw, isOpen, onReady, onFail }: ProviderFieldsOptions) {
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
    let clear: (() => void) | undefined;
    let isSettled = false;
    const end = (next: 'ready' | 'failed', failure?: unknown) => {
      clearTimeout(limit);
      // The place of fields that come too late is gone.
      if (!isOver && !isSettled) settle(next, failure);
      isSettled = true;
    };
    const limit = setTimeout(() => end('failed'), PROVIDER_TIMEOUT);
    start(
      () => end('ready'),
      () => isOver,
    ).then(
      (drawn) => {
        clear = drawn;
        if (isOver) clear?.();
      },
      (failure) => end('failed', failure),
    );
    return () => {
      isOver = true;
      clearTimeout(limit);
      clear?.();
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
