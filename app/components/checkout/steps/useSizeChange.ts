import { useEffect, useEffectEvent, useRef } from 'react';

/** Calls `onChange` with the difference whenever `size` changes. */
export function useSizeChange(size: number, onChange: (difference: number) => void) {
  const known = useRef(size);
  const report = useEffectEvent(onChange);
  useEffect(() => {
    const difference = size - known.current;
    known.current = size;
    if (difference) report(difference);
  }, [size]);
}
