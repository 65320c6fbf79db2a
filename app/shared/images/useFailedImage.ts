import { useEffect, useRef, useState } from 'react';

/** In milliseconds. Quadrupled after each failure, because the image may not exist. */
const FIRST_RETRY_DELAY = 3000;

/** URL of an image that failed to load. Reset for a retry: after a delay, and when the browser is online again. */
export function useFailedImage() {
  const [failed, setFailed] = useState<string>();
  const delay = useRef(FIRST_RETRY_DELAY);
  useEffect(() => {
    if (failed === undefined) return;
    const tryAgain = () => setFailed(undefined);
    const timer = setTimeout(tryAgain, delay.current);
    delay.current *= 4;
    window.addEventListener('online', tryAgain);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('online', tryAgain);
    };
  }, [failed]);
  return [failed, setFailed] as const;
}
