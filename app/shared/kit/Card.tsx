/*
 * Draws a box and its heading, with inline styles per slot from `useSlotStyles` and the look
 * chosen by data attributes.
 */
import type { ComponentProps, ReactNode } from 'react';
import { FontIcon, type IconClass } from './Icon';
import { type SlotStyles, useSlotStyles } from './useSlotStyles';
import './Card.css';

/**
 * `style` is left out because the `root` slot sets it.
 */
interface CardProps extends Omit<ComponentProps<'div'>, 'style'> {
  noBorder?: boolean;
  shadow?: boolean;
  styles?: SlotStyles<'root'>;
}

export function Card({ noBorder, shadow, styles, className = '', ...card }: CardProps) {
  const slots = useSlotStyles('Card', styles);
  // The caller's props come first, so they can't replace the class, data attributes or style set
  // here.
  return (
    <div
      {...card}
      className={`kit-card ${className}`}
      data-no-border={noBorder || undefined}
      data-shadow={shadow || undefined}
      style={slots.root}
    />
  );
}

interface CardTitleProps {
  children: ReactNode;
  icon?: IconClass;
  level?: 2 | 3 | 4;
  styles?: SlotStyles<'root' | 'icon'>;
}

export function CardTitle({ children, icon, level = 2, styles }: CardTitleProps) {
  const slots = useSlotStyles('CardTitle', styles);
  // Level 3 gives `h3`. The capital letter makes JSX use the variable instead of a tag of that
  // name.
  const Heading = `h${level}` as const;
  return (
    <Heading className="kit-card-title" style={slots.root}>
      {icon && <FontIcon className={icon} style={slots.icon} />}
      {children}
    </Heading>
  );
}
