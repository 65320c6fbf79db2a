import { useEffect, useEffectEvent, useRef } from 'react';

/** Calls `onChange` with the difference whenever `size` changes. */
export function useSizeChange(size: number, onChange: (difference: number) => void) {
  const previous = useRef(size);
  const report = useEffectEvent(onChange);
  useEffect(() => {
    const difference = size - previous.current;
    previous.current = size;
    if (difference) report(difference);
  }, [size]);
}
