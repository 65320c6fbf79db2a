/*
 * Draws loading dots, alone or centered on a covering box, that are hidden from screen readers and
 * announce nothing.
 */
import type { ComponentProps } from 'react';
import './Loading.css';

/** Animated dots in the text color. */
export function LoadingDots({ color, className = '' }: { color?: string; className?: string }) {
  return (
    <span className={`loading-dots ${className}`} style={{ color }} aria-hidden="true">
      <span />
      <span />
      <span />
    </span>
  );
}

/** Covers the nearest positioned ancestor. */
export function LoadingOverlay({ children: _, className = '', ...box }: ComponentProps<'div'>) {
  // Passed children are taken out above and dropped; the box shows only the dots.
  return (
    <div {...box} className={`kit-loading-overlay ${className}`}>
      <LoadingDots />
    </div>
  );
}
