import type { MouseEvent, ReactNode } from 'react';
import './FormButtons.css';

/**
 * Props of a container: a click on a button inside doesn't blur the focused field. Otherwise the field's validation
 * message could appear and move the button before `mouseup`.
 */
export const keepFocus = {
  onMouseDown(event: MouseEvent) {
    if ((event.target as Element).closest('button, a')) event.preventDefault();
  },
};

/** Height of the sticky header plus a label, in pixels. */
const COVERED_HEIGHT = 160;

/** Scrolls to the focused field, for invalid forms. Focusing a field that already has the focus wouldn't scroll. */
export function scrollToFocusedField() {
  const field = document.activeElement;
  if (!field || field === document.body) return;
  const { top, bottom } = field.getBoundingClientRect();
  if (top < COVERED_HEIGHT || bottom > window.innerHeight) field.scrollIntoView({ block: 'center' });
}

/** Buttons at the end of a form. */
export const FormButtons = ({ children }: { children: ReactNode }) => (
  <div className="form-buttons" {...keepFocus}>
    {children}
  </div>
);
