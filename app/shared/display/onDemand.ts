import { useEffect, useReducer } from 'react';
import { fetchPart, type Load, partOf } from '../../shell/parts';

/** Milliseconds until a part that could not be fetched is asked for again. They double each time. */
const FIRST_PAUSE = 2000;

/**
 * A part of a page that nobody has asked for: nothing until it is wanted and there, and never a word when it can't be
 * had. The function that fetches it must be the same each time.
 */
export function useOnDemand<Part>(load: Load<Part>, isWanted = true) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const part = partOf(load);
  const isMissing = isWanted && !part;
  useEffect(() => {
    let isOver = !isMissing;
    async function fetchUntilThere() {
      for (let pause = FIRST_PAUSE; !isOver; pause *= 2)
        try {
          await fetchPart(load);
          return redraw();
        } catch {
          await new Promise((resolve) => setTimeout(resolve, pause));
        }
    }
    void fetchUntilThere();
    return () => {
      isOver = true;
    };
  }, [load, isMissing]);
  return part;
}
