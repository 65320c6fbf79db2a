import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';

interface StickyOptions {
  /** Pixels from the top of the window. */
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
  const check = useEffectEvent((isScrolled: boolean) => {
    if (!ref.current) return;
    const wide = window.innerWidth >= minWidth;
    setWide(wide);
    setSticky(wide && isScrolled && ref.current.getBoundingClientRect().top <= offset);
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

  useEffect(() => {
    if (!isSticky || !bodyClass) return;
    document.body.classList.add(bodyClass);
    return () => document.body.classList.remove(bodyClass);
  }, [isSticky, bodyClass]);

  const style: CSSProperties = isWide ? { position: 'sticky', top: offset } : {};
  return { ref, style, className: isSticky ? 'sticky' : 'un-sticky' };
}
