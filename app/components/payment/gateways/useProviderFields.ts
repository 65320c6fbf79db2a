import { useEffect, useEffectEvent, useState } from 'react';
import { PROVIDER_TIMEOUT } from './withProviderTimeout';

interface ProviderFieldsOptions {
  /** Draws the fields. They are ready when the promise resolves or `ready` is called. May return a cleanup function. */
  draw: (ready: () => void, isOver: () => boolean) => Promise<(() => void) | undefined>;
  /** True while the form is visible. Opening it again retries after a failure. */
  isOpen?: boolean;
  onReady?: () => void;
  onFail?: (failure: unknown) => void;
}

/** Manages fields that a payment provider draws into the page. React must not render children into their container. */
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
      // After a timeout the container is unmounted, so late fields are ignored.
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
