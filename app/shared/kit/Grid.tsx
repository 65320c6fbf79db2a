/*
 * Lays out items in a grid by passing their column spans to the stylesheet as custom properties.
 */
import type { ComponentProps } from 'react';
import './Grid.css';

/** Twelve columns. */
export function Grid({ className = '', ...grid }: ComponentProps<'div'>) {
  return <div {...grid} className={`kit-grid ${className}`} />;
}

interface GridItemProps extends ComponentProps<'div'> {
  /** Columns from each width on: any width, 600 and 960 pixels. */
  xSmall?: number;
  small?: number;
  medium?: number;
}

/**
 * Each width inherits from the next smaller one: `xSmall={6} medium={4}` gives 6, 6 and 4, no
 * props 12 throughout.
 */
export function GridItem({
  xSmall = 12,
  small = xSmall,
  medium = small,
  className = '',
  style,
  ...item
}: GridItemProps) {
  const spans = { '--x-small': xSmall, '--small': small, '--medium': medium, ...style };
  return <div {...item} className={`kit-grid-item ${className}`} style={spans} />;
}
