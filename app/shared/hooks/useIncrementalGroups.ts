import { useEffect, useState } from 'react';

const FIRST_ROWS = 8;
const MORE_ROWS = 12;

/** The rows of a grouped list that are drawn: what is in sight at once, the others a few at a time, so that nothing waits. */
export function useIncrementalGroups<Group extends { items: readonly unknown[] }>(groups: readonly Group[]): Group[] {
  const total = groups.reduce((sum, { items }) => sum + items.length, 0);
  const [count, setCount] = useState(FIRST_ROWS);
  useEffect(() => {
    if (count >= total) return;
    const timer = setTimeout(() => setCount(count + MORE_ROWS));
    return () => clearTimeout(timer);
  }, [count, total]);

  let left = count;
  return groups.flatMap((group) => {
    const items = group.items.slice(0, Math.max(left, 0));
    left -= group.items.length;
    return items.length ? { ...group, items } : [];
  });
}
