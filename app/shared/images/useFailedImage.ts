import { useEffect, useRef, useState } from 'react';

/** In milliseconds. Together they cover an interruption of a minute. */
const RETRY_DELAYS = [3000, 12_000, 45_000];

/** URL of an image that failed to load. Reset for a retry: after each delay, and when the browser is online again. */
export function useFailedImage() {
  const [failed, setFailed] = useState<string>();
  const retries = useRef<{ url?: string; count: number }>({ count: 0 });
  useEffect(() => {
    if (failed === undefined) return;
    const tryAgain = () => setFailed(undefined);
    if (retries.current.url !== failed) retries.current = { url: failed, count: 0 };
    const delay = RETRY_DELAYS[retries.current.count++];
    const timer = delay && setTimeout(tryAgain, delay);
    window.addEventListener('online', tryAgain);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('online', tryAgain);
    };
  }, [failed]);
  return [failed, setFailed] as const;
}
