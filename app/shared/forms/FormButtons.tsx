import type { MouseEvent, ReactNode } from 'react';
import './FormButtons.css';

/**
 * A press on a button leaves the focus in the field: what the field says once it is left would push the button away from
 * under the pointer. For whatever stands around fields and buttons.
 */
export const keepFocus = {
  onMouseDown(event: MouseEvent) {
    if ((event.target as Element).closest('button, a')) event.preventDefault();
  },
};

/** Height of the bar at the top of the window, and of a label. */
const COVERED = 160;

/**
 * For a form with something wrong in it: a field that was left the focus may have scrolled away since, and giving it the
 * focus again wouldn't show it.
 */
export function scrollToFocusedField() {
  const field = document.activeElement;
  if (!field || field === document.body) return;
  const { top, bottom } = field.getBoundingClientRect();
  if (top < COVERED || bottom > window.innerHeight) field.scrollIntoView({ block: 'center' });
}

/** What stands at the end of a form. */
export const FormButtons = ({ children }: { children: ReactNode }) => (
  <div className="form-buttons" {...keepFocus}>
    {children}
  </div>
);
