/** Limits of a double tap in milliseconds and pixels. For a mouse, `event.detail` counts the clicks. */
const MAX_INTERVAL = 300;
const MAX_DISTANCE = 24;

interface Click {
  control: Element | null;
  time: number;
  x: number;
  y: number;
}

/**
 * Suppresses the second click of a double click if it hits another control than the first one. This happens if the
 * first click replaces the control, for example "Add to Cart" by quantity buttons, or removes a row.
 */
export function ignoreStrayDoubleClicks() {
  let last: Click | undefined;
  let isTouch = false;
  document.addEventListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'), true);
  document.addEventListener(
    'click',
    (event) => {
      const { clientX: x, clientY: y, detail, timeStamp: time } = event;
      const click = { control: controlOf(event.target as Element), time, x, y };
      const isSecondTap =
        isTouch && last && time - last.time < MAX_INTERVAL && Math.hypot(x - last.x, y - last.y) < MAX_DISTANCE;
      if (last && (detail > 1 || isSecondTap) && click.control !== last.control) {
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
