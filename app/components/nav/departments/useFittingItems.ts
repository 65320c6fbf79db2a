import { type RefObject, useLayoutEffect, useState } from 'react';

const getWidth = (element: Element) => element.getBoundingClientRect().width;

/**
 * How many items of a row fit into it. The row's first item leads to those that don't, and takes room only when it is
 * needed. All items keep their width while they are hidden. `items` names them.
 */
export function useFittingItems(row: RefObject<Element | null>, items: string) {
  const [count, setCount] = useState(Number.POSITIVE_INFINITY);

  // Other items have other widths.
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
  // Widths are fractions: what is a hair too wide still fits.
  if (sum(widths) <= availableWidth + 1) return Number.POSITIVE_INFINITY;
  const overflowIndex = widths.findIndex((_, index) => menuWidth + sum(widths.slice(0, index + 1)) > availableWidth + 1);
  return overflowIndex === -1 ? widths.length : overflowIndex;
}
