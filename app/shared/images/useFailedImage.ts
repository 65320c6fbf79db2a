import { useEffect, useRef, useState } from 'react';

/** In milliseconds. */
const RETRY_DELAY = 3000;

/** URL of an image that failed to load. Reset for a retry: once after a delay, and when the browser is online again. */
export function useFailedImage() {
  const [failed, setFailed] = useState<string>();
  const repeated = useRef<string>(undefined);
  useEffect(() => {
    if (failed === undefined) return;
    const tryAgain = () => setFailed(undefined);
    const timer = repeated.current === failed ? undefined : setTimeout(tryAgain, RETRY_DELAY);
    repeated.current = failed;
    window.addEventListener('online', tryAgain);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('online', tryAgain);
    };
  }, [failed]);
  return [failed, setFailed] as const;
}
