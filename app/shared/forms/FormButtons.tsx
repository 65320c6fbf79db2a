import type { MouseEvent, ReactNode } from 'react';
import './FormButtons.css';

/**
 * A press leaves the focus in the field: what the field says once it is left would push the button away from under the
 * pointer.
 */
const keepFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };

/** What stands at the end of a form. */
export const FormButtons = ({ children }: { children: ReactNode }) => (
  <div className="form-buttons" {...keepFocus}>
    {children}
  </div>
);
