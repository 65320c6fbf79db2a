import { type RefObject, useEffect } from 'react';

/** Brings a form into sight once it stands, where the shopper has asked for it. */
export function useScrollIntoView(element: RefObject<HTMLElement | null>, isWanted = false) {
  useEffect(() => {
    if (isWanted) element.current?.scrollIntoView({ block: 'nearest' });
  }, [element, isWanted]);
}
