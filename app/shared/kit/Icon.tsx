import type { CSSProperties, ReactNode } from 'react';
import { useSlotStyles } from './useSlotStyles';
import './Icon.css';

/** The class name of an icon; Icon.css lists them. */
export type IconClass = `icon-${string}`;

const SIZES = { xSmall: 'badge', small: 'h3', medium: 'h2', large: 'h1' };

interface FontIconProps {
  className: string;
  size?: keyof typeof SIZES;
  /** Says what the icon means, where no text does. */
  label?: string;
  style?: CSSProperties;
}

/** An icon in the colour of the text. Without a size it is as large as the text beside it. */
export function FontIcon({ className, size, label, style }: FontIconProps) {
  return (
    <span
      className={className}
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
      style={{ fontSize: size && `var(--text-${SIZES[size]})`, ...style }}
    />
  );
}

/** An icon with a text behind it. */
export function IconWithText({ text, ...icon }: FontIconProps & { text: ReactNode }) {
  const slots = useSlotStyles<'root'>('IconWithText');
  return (
    <span className="kit-icon-text" style={slots.root}>
      <FontIcon {...icon} />
      {text}
    </span>
  );
}
