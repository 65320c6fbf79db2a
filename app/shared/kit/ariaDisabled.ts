import type { MouseEvent } from 'react';

/** Disables a button but, unlike `disabled`, keeps its focus. */
export const ariaDisabled = (isDisabled: boolean | undefined) =>
  isDisabled ? ({ 'aria-disabled': true, onClickCapture: cancelClick } as const) : {};

function cancelClick(event: MouseEvent) {
  event.preventDefault();
  event.stopPropagation();
}
