import { useEffect, useEffectEvent, useRef } from 'react';

/** Tells how many more or fewer there are, with every change. */
export function useSizeChange(size: number, onChange: (difference: number) => void) {
  const known = useRef(size);
  const report = useEffectEvent(onChange);
  useEffect(() => {
    const difference = size - known.current;
    known.current = size;
    if (difference) report(difference);
  }, [size]);
}
