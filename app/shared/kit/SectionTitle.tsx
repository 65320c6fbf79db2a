/*
 * Renders a section heading as an `h2` in a box, with styles from the "Section" slots. `memo`
 * skips rendering while the props stay the same.
 */
import { type ComponentProps, memo } from 'react';
import { useSlotStyles } from './useSlotStyles';
import './SectionTitle.css';

interface SectionTitleProps extends ComponentProps<'div'> {
  text?: string;
  variant?: 'underlined' | 'none';
}

/** Heading of a page section. */
export const SectionTitle = memo(function SectionTitle(props: SectionTitleProps) {
  // The caller's `style` is spread after the slot style and wins for the same property.
  const { text = '', variant = 'underlined', className = '', style, ...box } = props;
  const slots = useSlotStyles<'root' | 'heading'>('Section');
  return (
    <div
      {...box}
      className={`kit-section-title ${className}`}
      data-variant={variant}
      style={{ ...slots.root, ...style }}
    >
      <h2 style={slots.heading}>{text}</h2>
    </div>
  );
});
