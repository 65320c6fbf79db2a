import { useEffect, useState } from 'react';

/** URL of an image that failed to load. Reset when the browser is online again, for a retry. */
export function useFailedImage() {
  const [failed, setFailed] = useState<string>();
  useEffect(() => {
    if (failed === undefined) return;
    const tryAgain = () => setFailed(undefined);
    window.addEventListener('online', tryAgain);
    return () => window.removeEventListener('online', tryAgain);
  }, [failed]);
  return [failed, setFailed] as const;
}
