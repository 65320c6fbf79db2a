import { fireEvent } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ignoreStrayDoubleClicks } from './doubleClicks';

test.each([
  ['a click that follows', 'mouse', [1, 1], true],
  ['the second half of a double click', 'mouse', [1, 2], false],
  ['the second half of a double tap', 'touch', [1, 1], false],
])('what takes the place of a button hears of %s: %o', (_, pointerType, [first, second], isHeard) => {
  ignoreStrayDoubleClicks();
  const pressed: string[] = [];
  const place = document.body.appendChild(document.createElement('div'));
  function show(name: string, press: () => void) {
    const button = document.createElement('button');
    button.addEventListener('click', () => {
      pressed.push(name);
      press();
    });
    place.replaceChildren(button);
  }
  const press = (detail?: number) => {
    const pointerdown = Object.assign(new Event('pointerdown', { bubbles: true }), { pointerType });
    fireEvent(place.firstElementChild as Element, pointerdown);
    fireEvent.click(place.firstElementChild as Element, { detail });
  };
  show('add', () => show('more', () => {}));
  press(first);
  press(second);
  expect(pressed).toEqual(isHeard ? ['add', 'more'] : ['add']);
  press(3);
  expect(pressed.at(-1)).toBe('more');
});

test('a key that is held down presses nothing but the control on which it began', () => {
  ignoreStrayDoubleClicks();
  const [first, next] = [1, 2].map(() => document.body.appendChild(document.createElement('button')));
  const isHeard = (button: HTMLElement | undefined, repeat: boolean) => {
    button?.focus();
    return fireEvent.keyDown(button as HTMLElement, { key: 'Enter', repeat });
  };
  expect([isHeard(first, false), isHeard(first, true), isHeard(next, true)]).toEqual([true, true, false]);
  expect([isHeard(next, false), isHeard(next, true)]).toEqual([true, true]);
});
