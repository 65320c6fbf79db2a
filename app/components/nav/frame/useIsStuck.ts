/*
 * Reports whether sticking is allowed and the element has left the viewport at the top, and
 * mirrors that as a class on the body.
 */
import { type RefObject, useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';

/** Whether the page is scrolled past the element. */
export function useIsStuck(place: RefObject<Element | null>, canStick: boolean) {
  const { utilService } = useServices();
  const [isPast, setPast] = useState(false);
  const isStuck = canStick && isPast;

  useEffect(() => {
    if (!place.current || !utilService.hasIntersectionObserver()) return;
    const observer = new IntersectionObserver(([entry]) => {
      // An element below the viewport doesn't intersect either, hence the second condition: top
      // -80 counts, top 900 doesn't.
      if (entry) setPast(!entry.isIntersecting && entry.boundingClientRect.top < 0);
    });
    observer.observe(place.current);
    return () => observer.disconnect();
  }, [place, utilService]);

  useEffect(() => {
    document.body.classList.toggle('nav-sticky', isStuck);
    return () => document.body.classList.remove('nav-sticky');
  }, [isStuck]);

  return isStuck;
}
