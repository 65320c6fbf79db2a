/*
 * Draws a small label, alone or at the corner of other content. Colour and shape are passed on as
 * data attributes for the style sheet.
 */
import type { ReactNode } from 'react';
import './Badge.css';

type BadgeColor = 'primary' | 'highlight' | 'promotional' | 'success' | 'grey';

interface BadgeProps {
  children: ReactNode;
  color?: BadgeColor;
  /** Round shape for numbers. */
  count?: boolean;
  className?: string;
}

export function Badge({ children, color = 'primary', count, className = '' }: BadgeProps) {
  // `|| undefined` leaves the attribute out; React would write false as `data-count="false"`,
  // which a selector for `[data-count]` still matches.
  return (
    <span className={`kit-badge ${className}`} data-color={color} data-count={count || undefined}>
      {children}
    </span>
  );
}

interface CornerBadgeProps {
  /** Content of the badge; it is hidden if empty. */
  content: ReactNode;
  color?: BadgeColor;
  position?: 'topRight' | 'topLeft';
  children: ReactNode;
}

/** Badge at a corner of its children. */
export function CornerBadge({ content, color, position = 'topRight', children }: CornerBadgeProps) {
  // Compared with each empty value, so that a count of 0 is still shown.
  return (
    <span className="kit-corner" data-position={position}>
      {children}
      {content !== undefined && content !== null && content !== '' && (
        <Badge count color={color}>
          {content}
        </Badge>
      )}
    </span>
  );
}
