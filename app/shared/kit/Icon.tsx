import type { CSSProperties, ReactNode } from 'react';
import { useSlotStyles } from './useSlotStyles';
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

/** Icon followed by text. */
export function IconWithText({ text, ...icon }: FontIconProps & { text: ReactNode }) {
  const slots = useSlotStyles<'root'>('IconWithText');
  return (
    <span className="kit-icon-text" style={slots.root}>
      <FontIcon {...icon} />
      {text}
    </span>
  );
}
