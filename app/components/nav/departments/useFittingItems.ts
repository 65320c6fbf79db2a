import { type RefObject, useLayoutEffect, useState } from 'react';

const widthOf = (element: Element) => element.getBoundingClientRect().width;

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
    const measure = () => setCount(countFitting(widthOf(element), [...element.children].map(widthOf)));
    const observer = new ResizeObserver(measure);
    for (const one of [element, ...element.children]) observer.observe(one);
    measure();
    return () => observer.disconnect();
  }, [row, items]);

  return count;
}

export function countFitting(room: number, [first = 0, ...widths]: number[]) {
  const sum = (some: number[]) => some.reduce((total, width) => total + width, 0);
  // Widths are fractions: what is a hair too wide still fits.
  if (sum(widths) <= room + 1) return Number.POSITIVE_INFINITY;
  const tooMany = widths.findIndex((_, index) => first + sum(widths.slice(0, index + 1)) > room + 1);
  return tooMany === -1 ? widths.length : tooMany;
}
