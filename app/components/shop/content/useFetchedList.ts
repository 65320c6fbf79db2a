import { useEffect, useEffectEvent } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import { useFetched } from '../../../shared/hooks/useFetched';
import { useServices } from '../../../shell/services';
import { showMissing } from '../states/showMissing';

/** A list that can't be had, and another try. */
export interface FailedList {
  failure: unknown;
  retry: () => void;
}

/**
 * Asks for the list that the page was entered for, and tells of it once it has come. A list that doesn't exist is a
 * missing page.
 */
export function useFetchedList<List>(ask: () => Promise<List> | undefined, tell: (list: List) => void) {
  const services = useServices();
  const { value: list, failure, retry } = useFetched('list', async () => ask());
  const report = useEffectEvent(tell);
  useEffect(() => {
    if (list) report(list);
  }, [list]);

  const isMissing = Boolean(failure) && readApiError(failure).status === 404;
  useEffect(() => {
    if (isMissing) showMissing(services);
  }, [isMissing, services]);

  const failed: FailedList | undefined = failure && !isMissing ? { failure, retry } : undefined;
  return { list, failed };
}
