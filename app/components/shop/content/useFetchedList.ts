import { useEffect, useEffectEvent, useState } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import { showNotFound } from '../../../shell/page';
import { useServices } from '../../../shell/services';

/**
 * Asks for the list that the page was entered for, and tells of it once it has come. An answer after the shopper has
 * gone on to another list changes nothing. A list that doesn't exist is a missing page; other failures are told by the
 * request itself, and the page goes on waiting.
 */
export function useFetchedList<List>(ask: () => Promise<List> | undefined, tell: (list: List) => void) {
  const services = useServices();
  const [list, setList] = useState<List>();
  const fetchList = useEffectEvent(ask);
  const take = useEffectEvent((found: List) => {
    setList(found);
    tell(found);
  });
  const fail = useEffectEvent((reason: unknown) => {
    if (readApiError(reason).status === 404) showNotFound(services);
  });

  useEffect(() => {
    let isHere = true;
    fetchList()?.then(
      (found) => isHere && take(found),
      (reason) => isHere && fail(reason),
    );
    return () => {
      isHere = false;
    };
  }, []);

  return list;
}
