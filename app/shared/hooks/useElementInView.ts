/*
 * Follows an element in and out of view, and stays false in browsers without
 * `IntersectionObserver`.
 */
import { type RefObject, useEffect, useState } from 'react';

/** True while the whole element is visible. */
export function useElementInView(element: RefObject<Element | null>): boolean {
  const [isInView, setInView] = useState(false);
  useEffect(() => {
    if (!element.current || !('IntersectionObserver' in window)) return;
    // Threshold 1 reports both reaching and losing full visibility; a ratio of 0.5 gives false.
    const observer = new IntersectionObserver(([entry]) => setInView(entry?.intersectionRatio === 1), {
      threshold: [0, 1],
    });
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element]);
  return isInView;
}
