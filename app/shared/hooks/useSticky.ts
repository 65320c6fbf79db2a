import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';

interface StickyOptions {
  /** Pixels from the top of the window: room for the header, which may take more. */
  offset?: number;
  /** In a narrower window nothing sticks. */
  minWidth?: number;
  /** Class of the page's body while the element sticks. */
  bodyClass?: string;
  onCheck?: (element: HTMLElement) => void;
}

/** Props of an element that stays at the top once the page is scrolled past it; it has the class "sticky" then. */
export function useSticky({ offset = 0, minWidth = 0, bodyClass, onCheck }: StickyOptions = {}) {
  const ref = useRef<HTMLDivElement>(null);
  const [isSticky, setSticky] = useState(false);
  const [isWide, setWide] = useState(true);
  const [top, setTop] = useState(offset);
  const check = useEffectEvent((isScrolled: boolean) => {
    // The page may have taken it away for a while.
    if (!ref.current) return setSticky(false);
    const wide = window.innerWidth >= minWidth;
    setWide(wide);
    const room = offset && Math.max(offset, headerHeight());
    setTop(room);
    setSticky(wide && isScrolled && ref.current.getBoundingClientRect().top <= room);
    onCheck?.(ref.current);
  });

  useEffect(() => {
    const run = () => check(true);
    check(false);
    // Captured, so that it hears whatever scrolls.
    document.addEventListener('scroll', run, { capture: true, passive: true });
    window.addEventListener('resize', run);
    return () => {
      document.removeEventListener('scroll', run, { capture: true });
      window.removeEventListener('resize', run);
    };
  }, []);

  // What comes above it moves it down again.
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

/** What of the page's header stays in sight. */
const headerHeight = () => document.querySelector<HTMLElement>('.nav-sticky-block')?.offsetHeight ?? 0;
