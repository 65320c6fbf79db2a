import { useEffect, useState } from 'react';

const FIRST_ROWS = 8;
const MORE_ROWS = 12;

/**
 * Returns the part of a grouped list to render: the visible rows first, then a few more per task, so that long lists
 * don't block the page.
 */
export function useIncrementalGroups<Group extends { items: readonly unknown[] }>(groups: readonly Group[]): Group[] {
  const total = groups.reduce((sum, { items }) => sum + items.length, 0);
  const [count, setCount] = useState(FIRST_ROWS);
  useEffect(() => {
    if (count >= total) return;
    const timer = setTimeout(() => setCount(count + MORE_ROWS));
    return () => clearTimeout(timer);
  }, [count, total]);

  let remaining = count;
  return groups.flatMap((group) => {
    const items = group.items.slice(0, Math.max(remaining, 0));
    remaining -= group.items.length;
    return items.length ? { ...group, items } : [];
  });
}
