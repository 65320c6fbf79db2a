import { useEffect, useReducer } from 'react';
import type { Services } from '../../shell/services';

/** Fetches a part of a page: a component, or what one works with. */
type Load<Part> = () => Promise<Part>;

const fetched = new Map<unknown, unknown>();

/** Fetches a part, so that it is there when it is to be drawn. After a failure the next call tries again. */
export async function fetchPart<Part>(load: Load<Part>) {
  if (!fetched.has(load)) fetched.set(load, await load());
}

/** Fetches a part that the first page shows without as soon as the shopper does something. Returns what ends it. */
export const fetchOnAction = <Part>({ rootScope }: Services, load: Load<Part>) =>
  rootScope.on('firstAction', () => {
    fetchPart(load).catch(() => {});
  });

/** Milliseconds until a part that could not be fetched is asked for again. They double each time. */
const FIRST_PAUSE = 2000;

/** A part whose code comes when it is wanted; nothing until then. */
export function useOnDemand<Part>(load: Load<Part>, isWanted = true) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const part = fetched.get(load) as Part | undefined;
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
