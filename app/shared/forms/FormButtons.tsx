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

/** What stands at the end of a form. */
export const FormButtons = ({ children }: { children: ReactNode }) => (
  <div className="form-buttons" {...keepFocus}>
    {children}
  </div>
);
