import { useLayoutEffect, useRef } from 'react';

const SCREEN = '.side-cart, .side-cart-page, .list-review, .saved-list, .saved-lists, .price-alerts, .substitutions';
const ROW =
  '.side-cart-item, .custom-item, .review-line, .custom-line, .saved-line, .saved-lists :is(tbody tr, li), .price-alerts li, .substitution-product';
/** Opens the product details. */
const NAME = '.item-name, .review-product';
/** Focus targets by priority. */
const CONTROLS = [
  '.item-remove, .review-remove',
  '.item-controls button',
  '.side-cart-empty a, .review-empty a, .price-alerts-empty a',
  ':is(button, input):enabled',
];

/**
 * Returns a `ref` for a row. If the focused row is removed, the focus moves to the next row, or to the message for an
 * empty list.
 */
export function useFocusOnRemoval<Row extends HTMLElement>() {
  const row = useRef<Row>(null);
  useLayoutEffect(() => {
    const element = row.current;
    return () => {
      const screen = element?.contains(document.activeElement) && element.closest(SCREEN);
      if (!screen) return;
      const rows = [...screen.querySelectorAll(ROW)];
      const place = rows.indexOf(element as Element);
      const near = rows[place + 1] ?? rows[place - 1] ?? screen;
      // The row was not removed with its button: another one has replaced it, because its options were changed.
      const targets = document.activeElement?.matches(NAME) ? [NAME, ...CONTROLS] : CONTROLS;
      setTimeout(() => {
        const controls = targets.map((selector) => near.querySelector<HTMLElement>(selector));
        controls.find(Boolean)?.focus();
      });
    };
  }, []);
  return row;
}
