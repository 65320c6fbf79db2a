import { type RefObject, useEffect, useState } from 'react';

/** Turns true once the element is that close to the view. */
export function useIsNearViewport(element: RefObject<Element | null>, rootMargin = '200px') {
  const [isNear, setNear] = useState(!('IntersectionObserver' in window));
  useEffect(() => {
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
