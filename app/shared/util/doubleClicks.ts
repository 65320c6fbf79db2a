/** Two taps of a thumb are one double tap when they are this close, in milliseconds and pixels. Mice count by themselves. */
const SOON = 300;
const NEAR = 24;

interface Press {
  control: Element | null;
  time: number;
  x: number;
  y: number;
}

/**
 * A double press means the control on which it began. When something else has taken its place after the first half, such as
 * the buttons for fewer and more that of "Add to Cart", or the next line that of one that was removed, it hears nothing of
 * the second half.
 */
export function ignoreStrayDoubleClicks() {
  let last: Press | undefined;
  let isTouch = false;
  document.addEventListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'), true);
  document.addEventListener(
    'click',
    (event) => {
      const { clientX: x, clientY: y, detail, timeStamp: time } = event;
      const press = { control: controlOf(event.target as Element), time, x, y };
      const isSecondTap = isTouch && last && time - last.time < SOON && Math.hypot(x - last.x, y - last.y) < NEAR;
      if (last && (detail > 1 || isSecondTap) && press.control !== last.control) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
      last = press;
    },
    true,
  );

  // So does a key that is held down: what takes the focus after the first press hears nothing of it.
  let heldOn: Element | null = null;
  document.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Enter') return;
      if (!event.repeat) heldOn = document.activeElement;
      if (heldOn === document.activeElement) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    },
    true,
  );
}

/** A press on a label counts for its field, which hears of it a second time. */
const controlOf = (target: Element) => target.closest('label')?.control ?? target.closest('a, button, input, select');
