/*
 * Renders paragraphs and headings whose look is chosen through data attributes, independently of
 * the HTML element.
 */
import type { ComponentProps } from 'react';
import './Text.css';

interface TextProps extends ComponentProps<'p'> {
  as?: 'p' | 'span' | 'div' | 'strong';
  /** "inherit": font size of the parent. */
  variant?: 'large' | 'body' | 'caption' | 'badge' | 'inherit';
  color?: 'textPrimary' | 'textSecondary' | 'brandPrimary' | 'inverse' | 'error' | 'success';
  bold?: boolean;
}

/**
 * `bold={false}` becomes `undefined`, which omits the attribute; React would otherwise write
 * `data-bold="false"`.
 */
export function Text({ as: Element = 'p', variant = 'body', color, bold, className = '', ...text }: TextProps) {
  return (
    <Element
      {...(text as object)}
      className={`kit-text ${className}`}
      data-variant={variant}
      data-color={color}
      data-bold={bold || undefined}
    />
  );
}

interface HeadingProps extends ComponentProps<'h2'> {
  level: 1 | 2 | 3 | 4;
  /** Visual level, if it differs from `level`. */
  look?: 1 | 2 | 3;
}

/**
 * `level` sets the element and `look` only the style: level 2 with look 1 is an `h2` with
 * `data-look="1"`.
 */
export function Heading({ level, look, className = '', ...heading }: HeadingProps) {
  const Element = `h${level}` as const;
  return <Element {...heading} className={`kit-heading ${className}`} data-look={look ?? level} />;
}
