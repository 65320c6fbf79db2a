import { useEffect, useState } from 'react';

/** The address of a picture that couldn't be loaded, until the connection is back: then it is worth another try. */
export function useFailedImage() {
  const [lost, setLost] = useState<string>();
  useEffect(() => {
    if (lost === undefined) return;
    const tryAgain = () => setLost(undefined);
    window.addEventListener('online', tryAgain);
    return () => window.removeEventListener('online', tryAgain);
  }, [lost]);
  return [lost, setLost] as const;
}
