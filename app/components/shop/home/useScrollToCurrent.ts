/*
 * Measures the link marked `aria-current` and shifts its strip in a layout effect, before the
 * browser paints.
 */
import { type RefObject, useLayoutEffect } from 'react';

/** Scrolls a horizontal menu to center the current link. */
export function useScrollToCurrent(strip: RefObject<HTMLElement | null>, entries: number) {
  useLayoutEffect(() => {
    const current = entries > 0 && strip.current?.querySelector<HTMLElement>('[aria-current]');
    if (!strip.current || !current) return;
    const width = window.innerWidth || window.screen.width;
    // A 100 px link at offset 500 in a 400 px window gives 500 - 150 = 350.
    strip.current.scrollLeft = current.offsetLeft - (width - current.offsetWidth) / 2;
  }, [entries, strip]);
}
