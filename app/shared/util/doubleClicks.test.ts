/*
 * Simulates pointer, click and key events on real buttons to check which ones the document-wide
 * listeners let through. Each test installs the listeners first, then reads the outcome from click
 * handlers or from the return value of the dispatched event.
 */
import { fireEvent } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ignoreStrayDoubleClicks } from './doubleClicks';

// The numbers are the `detail` of both clicks. Both taps have 1, so just the touch pointer, the
// short interval and the equal position reveal the double tap.
test.each([
  ['receives a separate second click', 'mouse', [1, 1], true],
  ['ignores the second half of a double click', 'mouse', [1, 2], false],
  ['ignores the second half of a double tap', 'touch', [1, 1], false],
])('a control that replaces the clicked one %s', (_, pointerType, [first, second], isAccepted) => {
  ignoreStrayDoubleClicks();
  const clicked: string[] = [];
  const container = document.body.appendChild(document.createElement('div'));
  function show(name: string, press: () => void) {
    const button = document.createElement('button');
    button.addEventListener('click', () => {
      clicked.push(name);
      press();
    });
    container.replaceChildren(button);
  }
  const press = (detail?: number) => {
    // The pointer type is assigned by hand because a plain `Event` has none.
    const pointerdown = Object.assign(new Event('pointerdown', { bubbles: true }), { pointerType });
    fireEvent(container.firstElementChild as Element, pointerdown);
    fireEvent.click(container.firstElementChild as Element, { detail });
  };
  show('add', () => show('more', () => {}));
  press(first);
  press(second);
  expect(clicked).toEqual(isAccepted ? ['add', 'more'] : ['add']);
  // A suppressed click is still remembered as the last one. This click therefore hits the same,
  // unchanged control and passes despite its `detail` of 3.
  press(3);
  expect(clicked.at(-1)).toBe('more');
});

test('a double click toggles a control once', () => {
  ignoreStrayDoubleClicks();
  const button = document.body.appendChild(document.createElement('button'));
  const toggle = vi.fn(() => button.setAttribute('aria-pressed', 'true'));
  button.addEventListener('click', toggle);
  // The first click sets `aria-pressed`, so the second finds the same control in another state and
  // is suppressed.
  for (const detail of [1, 2]) fireEvent.click(button, { detail });
  expect(toggle).toHaveBeenCalledOnce();
});

test('a held Enter key only activates the control on which it was pressed', () => {
  ignoreStrayDoubleClicks();
  const [first, next] = [1, 2].map(() => document.body.appendChild(document.createElement('button')));
  const isAccepted = (button: HTMLElement | undefined, repeat: boolean) => {
    button?.focus();
    // `fireEvent` returns false if a listener called `preventDefault`.
    return fireEvent.keyDown(button as HTMLElement, { key: 'Enter', repeat });
  };
  expect([isAccepted(first, false), isAccepted(first, true), isAccepted(next, true)]).toEqual([true, true, false]);
  expect([isAccepted(next, false), isAccepted(next, true)]).toEqual([true, true]);
});
