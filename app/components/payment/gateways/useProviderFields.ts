import { useEffect, useEffectEvent, useState } from 'react';
import { PROVIDER_TIMEOUT } from './withProviderTimeout';

interface ProviderFieldsOptions {
  /** Draws the fields. They are ready when the promise resolves or `ready` is called. May return a cleanup function. */
  draw: (ready: () => void, isCancelled: () => boolean) => Promise<(() => void) | undefined>;
  /** True while the form is visible. Opening it again retries after a failure. */
  isOpen?: boolean;
  onReady?: () => void;
  onFail?: (failure: unknown) => void;
}

/** Manages fields that a payment provider draws into the page. React must not render children into their container. */
export function useProviderFields({ draw, isOpen, onReady, onFail }: ProviderFieldsOptions) {
  const [attempts, setAttempts] = useState(0);
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');

  const startDrawing = useEffectEvent(draw);
  const handleSettled = useEffectEvent((next: 'ready' | 'failed', failure?: unknown) => {
    setState(next);
    if (next === 'ready') onReady?.();
    else onFail?.(failure);
  });
  useEffect(() => {
    let isCancelled = false;
    let cleanUp: (() => void) | undefined;
    let isSettled = false;
    const finish = (next: 'ready' | 'failed', failure?: unknown) => {
      clearTimeout(timer);
      // After a timeout the container is unmounted, so late fields are ignored.
      if (!isCancelled && !isSettled) handleSettled(next, failure);
      isSettled = true;
    };
    const timer = setTimeout(() => finish('failed'), PROVIDER_TIMEOUT);
    startDrawing(
      () => finish('ready'),
      () => isCancelled,
    ).then(
      (result) => {
        cleanUp = result;
        if (isCancelled) cleanUp?.();
      },
      (failure) => finish('failed', failure),
    );
    return () => {
      isCancelled = true;
      clearTimeout(timer);
      cleanUp?.();
    };
  }, [attempts]);

  function retry() {
    setState('loading');
    setAttempts((count) => count + 1);
  }
  const retryIfFailed = useEffectEvent(() => {
    if (state === 'failed') retry();
  });
  useEffect(() => {
    if (isOpen) retryIfFailed();
  }, [isOpen]);

  return { state, retry };
}
