import { type RefObject, useEffect } from 'react';

/** Scrolls the element into view when `isWanted` becomes true. */
export function useScrollIntoView(element: RefObject<HTMLElement | null>, isWanted = false) {
  useEffect(() => {
    if (isWanted) element.current?.scrollIntoView({ block: 'nearest' });
  }, [element, isWanted]);
}
