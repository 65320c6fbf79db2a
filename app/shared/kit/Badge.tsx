import type { ReactNode } from 'react';
import './Badge.css';

type BadgeColor = 'primary' | 'highlight' | 'promotional' | 'success' | 'grey';

interface BadgeProps {
  children: ReactNode;
  color?: BadgeColor;
  /** Round, for a number. */
  count?: boolean;
  className?: string;
}

/** A short word or a number that stands out. */
export function Badge({ children, color = 'primary', count, className = '' }: BadgeProps) {
  return (
    <span className={`kit-badge ${className}`} data-color={color} data-count={count || undefined}>
      {children}
    </span>
  );
}

interface CornerBadgeProps {
  /** What the badge says; nothing hides it. */
  content: ReactNode;
  color?: BadgeColor;
  position?: 'topRight' | 'topLeft';
  children: ReactNode;
}

/** A badge on the corner of what it belongs to. */
export function CornerBadge({ content, color, position = 'topRight', children }: CornerBadgeProps) {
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
