import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useMediaQuery } from '../kit/useMediaQuery';

/** In pixels. */
const DEFAULT_TEXT_SIZE = 16;

interface StickyOptions {
  /** Minimum distance from the top in pixels. Increases with the height of the sticky header. */
  offset?: number;
  /**
   * Below this window width the element doesn't stick. In pixels at the default text size, because larger text needs
   * more space.
   */
  minWidth?: number;
  /** Class of `document.body` while the element sticks. */
  bodyClass?: string;
  onCheck?: (element: HTMLElement) => void;
}

/** Props of a sticky element. It has the class "sticky" while it sticks. */
export function useSticky({ offset = 0, minWidth = 0, bodyClass, onCheck }: StickyOptions = {}) {
  const ref = useRef<HTMLDivElement>(null);
  const [isScrolledTo, setScrolledTo] = useState(false);
  const isWide = useMediaQuery(`(width >= ${minWidth / DEFAULT_TEXT_SIZE}rem)`) || !minWidth;
  const isSticky = isWide && isScrolledTo;
  const [top, setTop] = useState(offset);
  const check = useEffectEvent((isScrolled: boolean) => {
    // The element may be unmounted temporarily.
    if (!ref.current) return setScrolledTo(false);
    const distance = offset && Math.max(offset, headerHeight());
    setTop(distance);
    setScrolledTo(isScrolled && ref.current.getBoundingClientRect().top <= distance);
    onCheck?.(ref.current);
  });

  useEffect(() => {
    const run = () => check(true);
    check(false);
    // Captured, because `scroll` events of inner elements don't bubble.
    document.addEventListener('scroll', run, { capture: true, passive: true });
    window.addEventListener('resize', run);
    return () => {
      document.removeEventListener('scroll', run, { capture: true });
      window.removeEventListener('resize', run);
    };
  }, []);

  // Content that is added above moves the element.
  useEffect(() => {
    if (!isSticky || !('ResizeObserver' in window)) return;
    const observer = new ResizeObserver(() => check(true));
    observer.observe(document.body);
    return () => observer.disconnect();
  }, [isSticky]);

  useEffect(() => {
    if (!isSticky || !bodyClass) return;
    document.body.classList.add(bodyClass);
    return () => document.body.classList.remove(bodyClass);
  }, [isSticky, bodyClass]);

  const style: CSSProperties = isWide ? { position: 'sticky', top } : {};
  return { ref, style, className: isSticky ? 'sticky' : 'un-sticky' };
}

/** Height of the sticky header. */
const headerHeight = () => document.querySelector<HTMLElement>('.nav-sticky-block')?.offsetHeight ?? 0;
