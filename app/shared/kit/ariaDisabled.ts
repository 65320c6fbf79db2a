import type { MouseEvent } from 'react';

/** Props of a button while it does nothing. Unlike a disabled one it keeps the focus of whoever has pressed it. */
export const ariaDisabled = (isIdle: boolean | undefined) =>
  isIdle ? ({ 'aria-disabled': true, onClickCapture: ignore } as const) : {};

function ignore(event: MouseEvent) {
  event.preventDefault();
  event.stopPropagation();
}
