import type { MouseEvent, ReactNode } from 'react';
import type { FieldPath, FieldValues, UseFormGetFieldState } from 'react-hook-form';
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

/**
 * Focuses the first invalid field, for the second argument of `handleSubmit`. The form needs `shouldFocusError: false`:
 * `react-hook-form` focuses again in a timer, which on a busy device takes the focus from a field that is being
 * corrected.
 */
export function focusFirstInvalid<Fields extends FieldValues>(
  form: Element | null,
  getFieldState: UseFormGetFieldState<Fields>,
) {
  scrollToFocusedField();
  const fields = form?.querySelectorAll<HTMLInputElement>('[name]') ?? [];
  [...fields].find(({ name }) => name && getFieldState(name as FieldPath<Fields>).invalid)?.focus();
}

/** Buttons at the end of a form. */
export const FormButtons = ({ children }: { children: ReactNode }) => (
  <div className="form-buttons" {...keepFocus}>
    {children}
  </div>
);
