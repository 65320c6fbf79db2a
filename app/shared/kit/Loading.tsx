import type { ComponentProps } from 'react';
import './Loading.css';

/** Three dots that breathe, in the colour of the text. */
export function LoadingDots({ color, className = '' }: { color?: string; className?: string }) {
  return (
    <span className={`loading-dots ${className}`} style={{ color }} aria-hidden="true">
      <span />
      <span />
      <span />
    </span>
  );
}

/** Lies over the whole of its nearest positioned ancestor while that waits. */
export function LoadingOverlay({ children: _, className = '', ...box }: ComponentProps<'div'>) {
  return (
    <div {...box} className={`kit-loading-overlay ${className}`}>
      <LoadingDots />
    </div>
  );
}
