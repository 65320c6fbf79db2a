import { useEffect, useEffectEvent, useState } from 'react';

/**
 * Asks for the list that the page was entered for, and tells of it once it has come. An answer after the shopper has
 * gone on to another list changes nothing. A failure is told by the request itself; the page goes on waiting.
 */
export function useFetchedList<List>(ask: () => Promise<List> | undefined, tell: (list: List) => void) {
  const [list, setList] = useState<List>();
  const fetchList = useEffectEvent(ask);
  const take = useEffectEvent((found: List) => {
    setList(found);
    tell(found);
  });

  useEffect(() => {
    let isHere = true;
    fetchList()?.then(
      (found) => isHere && take(found),
      () => {},
    );
    return () => {
      isHere = false;
    };
  }, []);

  return list;
}
