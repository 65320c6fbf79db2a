import { useEffect, useEffectEvent } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import { useFetched } from '../../../shared/hooks/useFetched';
import { useServices } from '../../../shell/services';
import { handleMissingItem } from '../states/handleMissingItem';

/** The error of a failed list request, and a function to retry. */
export interface FailedList {
  failure: unknown;
  retry: () => void;
}

/** Fetches the list of a page and calls `onLoaded` with it. Status 404 is handled as a missing page. */
export function useFetchedList<List>(request: () => Promise<List> | undefined, onLoaded: (list: List) => void) {
  const services = useServices();
  const { value: list, failure, retry } = useFetched('list', async () => request());
  const report = useEffectEvent(onLoaded);
  useEffect(() => {
    if (list) report(list);
  }, [list]);

  const isMissing = Boolean(failure) && readApiError(failure).status === 404;
  useEffect(() => {
    if (isMissing) handleMissingItem(services);
  }, [isMissing, services]);

  const failed: FailedList | undefined = failure && !isMissing ? { failure, retry } : undefined;
  return { list, failed };
}
