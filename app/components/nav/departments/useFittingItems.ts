import { type RefObject, useLayoutEffect, useState } from 'react';

const getWidth = (element: Element) => element.getBoundingClientRect().width;

/**
 * Returns how many items fit in a row. The first child of the row is the menu of all items, which needs space only if
 * some don't fit. Hidden items have to keep their width. `items` identifies the items.
 */
export function useFittingItems(row: RefObject<Element | null>, items: string) {
  const [count, setCount] = useState(Number.POSITIVE_INFINITY);

  // Also measures again when the items change.
  useLayoutEffect(() => {
    const { current: element } = row;
    if (!element || !('ResizeObserver' in window)) return;
    const measure = () => setCount(countFitting(getWidth(element), [...element.children].map(getWidth)));
    const observer = new ResizeObserver(measure);
    for (const one of [element, ...element.children]) observer.observe(one);
    measure();
    return () => observer.disconnect();
  }, [row, items]);

  return count;
}

export function countFitting(availableWidth: number, [menuWidth = 0, ...widths]: number[]) {
  const sum = (values: number[]) => values.reduce((total, width) => total + width, 0);
  // Tolerates 1 pixel, because widths are fractional.
  if (sum(widths) <= availableWidth + 1) return Number.POSITIVE_INFINITY;
  const overflowIndex = widths.findIndex(
    (_, index) => menuWidth + sum(widths.slice(0, index + 1)) > availableWidth + 1,
  );
  return overflowIndex === -1 ? widths.length : overflowIndex;
}
