import type { ComponentProps, ReactNode } from 'react';

/** Text for assistive technology only. Other elements can use the class "visually-hidden". */
export function VisuallyHidden(text: ComponentProps<'span'>) {
  return <span {...text} className="visually-hidden" />;
}

interface LiveRegionProps {
  /** Announced on every change. */
  children: ReactNode;
  /** Interrupts the current announcement. */
  assertive?: boolean;
  id?: string;
}

/** Live region. Render it before it has content: regions that are inserted with their text are not announced. */
export function LiveRegion({ children, assertive, id }: LiveRegionProps) {
  return (
    <div id={id} className="visually-hidden" aria-live={assertive ? 'assertive' : 'polite'} aria-atomic="true">
      {children}
    </div>
  );
}
