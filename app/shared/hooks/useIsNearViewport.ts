/*
 * Observes an element until it first gets near the viewport, with a margin that the caller can
 * choose.
 */
import { type RefObject, useEffect, useState } from 'react';

/** Becomes true when the element first gets within `rootMargin` of the viewport. */
export function useIsNearViewport(element: RefObject<Element | null>, rootMargin = '200px') {
  const [isNear, setNear] = useState(!('IntersectionObserver' in window));
  useEffect(() => {
    // Once `isNear` is true, the effect's cleanup disconnects the observer and this check prevents
    // a new one.
    if (isNear || !element.current) return;
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.some((entry) => entry.isIntersecting)) setNear(true);
      },
      { rootMargin },
    );
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element, isNear, rootMargin]);
  return isNear;
}
