import { type ReactNode, useEffect, useRef, useState } from 'react';

const STUCK = { position: 'fixed', inset: '0 0 auto', zIndex: 'var(--layer-mobile-header)' } as const;

/** Sticks to the top of the window once the page is scrolled past it. `children` is a render function. */
export function Sticky({ children }: { children: (isStuck: boolean) => ReactNode }) {
  const placeholder = useRef<HTMLDivElement>(null);
  /** Height of the content, reserved in the page while the content is stuck; `undefined` otherwise. */
  const [height, setHeight] = useState<number>();
  const isStuck = height !== undefined;

  useEffect(() => {
    if (!placeholder.current || !('IntersectionObserver' in window)) return;
    const observer = new IntersectionObserver(
      (observed) => {
        const { top, height } = (observed.at(-1) as IntersectionObserverEntry).boundingClientRect;
        setHeight(top <= 0 ? height : undefined);
      },
      { threshold: 1 },
    );
    observer.observe(placeholder.current);
    return () => observer.disconnect();
  }, []);

  return (
    <div ref={placeholder} style={{ height }}>
      <div style={isStuck ? STUCK : undefined}>{children(isStuck)}</div>
    </div>
  );
}
