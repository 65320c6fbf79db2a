import type { CSSProperties } from 'react';
import './Icon.css';

/** Class name of an icon, see `Icon.css`. */
export type IconClass = `icon-${string}`;

const SIZES = { xSmall: 'badge', small: 'h3', medium: 'h2', large: 'h1' };

interface FontIconProps {
  className: string;
  size?: keyof typeof SIZES;
  /** Accessible name, if no text explains the icon. */
  label?: string;
  style?: CSSProperties;
}

/** Icon in the text color. Default size: the current font size. */
export function FontIcon({ className, size, label, style }: FontIconProps) {
  return (
    <span
      className={className}
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
      style={{ fontSize: size && `var(--text-${SIZES[size]})`, ...style }}
    />
  );
}
