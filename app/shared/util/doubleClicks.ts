/** Limits of a double tap in milliseconds and pixels. For a mouse, `event.detail` counts the clicks. */
const MAX_INTERVAL = 300;
const MAX_DISTANCE = 24;

interface Click {
  control: Element | null;
  /** Differs after a click that toggles the control. */
  state: string | null | undefined;
  time: number;
  x: number;
  y: number;
}

/**
 * Suppresses the second click of a double click if it hits another control than the first one, or if it would undo the
 * first one. The first click may replace the control, for example "Add to Cart" by quantity buttons, remove a row, or
 * toggle the control, for example "Clip" to "Clipped".
 */
export function ignoreStrayDoubleClicks() {
  let last: Click | undefined;
  let isTouch = false;
  document.addEventListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'), true);
  document.addEventListener(
    'click',
    (event) => {
      const { clientX: x, clientY: y, detail, timeStamp: time } = event;
      const control = controlOf(event.target as Element);
      const click = { control, state: stateOf(control), time, x, y };
      const isSecondTap =
        isTouch && last && time - last.time < MAX_INTERVAL && Math.hypot(x - last.x, y - last.y) < MAX_DISTANCE;
      const isChanged = control !== last?.control || click.state !== last?.state;
      if (last && (detail > 1 || isSecondTap) && isChanged) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
      last = click;
    },
    true,
  );

  // Also suppresses repeated Enter keys if the first one has moved the focus.
  let keyTarget: Element | null = null;
  document.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Enter') return;
      if (!event.repeat) keyTarget = document.activeElement;
      if (keyTarget === document.activeElement) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    },
    true,
  );
}

/** A click on a label triggers a second click on its input. */
const controlOf = (target: Element) => target.closest('label')?.control ?? target.closest('a, button, input, select');

/** `data-toggled` is for buttons whose label changes instead of `aria-pressed`. */
const stateOf = (control: Element | null) =>
  control?.getAttribute('aria-pressed') ?? control?.getAttribute('data-toggled');
