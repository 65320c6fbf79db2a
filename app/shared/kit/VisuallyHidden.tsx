import type { ComponentProps, ReactNode } from 'react';

/** For assistive technology only. An element of one's own takes the class "visually-hidden". */
export function VisuallyHidden(text: ComponentProps<'span'>) {
  return <span {...text} className="visually-hidden" />;
}

interface LiveRegionProps {
  /** Assistive technology speaks it whenever it changes. */
  children: ReactNode;
  /** Interrupts what is being read. */
  assertive?: boolean;
  id?: string;
}

/** Stands in the page from the start, also while it is empty: a region that comes with its text is not heard. */
export function LiveRegion({ children, assertive, id }: LiveRegionProps) {
  return (
    <div id={id} className="visually-hidden" aria-live={assertive ? 'assertive' : 'polite'} aria-atomic="true">
      {children}
    </div>
  );
}
