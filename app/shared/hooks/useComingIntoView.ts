/*
 * Watches an element until it first comes within 200 pixels of the viewport, then stays true and
 * stops observing.
 */
import { type RefObject, useEffect, useState } from 'react';

/** Turns true once the element is about to come into view. */
export function useComingIntoView(element: RefObject<Element | null>) {
  // Starts as true where the browser can't observe; otherwise the result would stay false there.
  const [isNear, setNear] = useState(!('IntersectionObserver' in window));
  useEffect(() => {
    if (isNear || !element.current) return;
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.some((entry) => entry.isIntersecting)) setNear(true);
      },
      { rootMargin: '200px' },
    );
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element, isNear]);
  return isNear;
}
