import { useEffect, useState } from 'react';

const FIRST_ROWS = 8;
const MORE_ROWS = 12;

/** How many rows of a list are drawn: what is in sight at once, the others a few at a time, so that nothing waits. */
export function useRowsDrawn(total: number) {
  const [count, setCount] = useState(FIRST_ROWS);
  useEffect(() => {
    if (count >= total) return;
    const timer = setTimeout(() => setCount(count + MORE_ROWS));
    return () => clearTimeout(timer);
  }, [count, total]);
  return count;
}
