import { observer } from 'mobx-react-lite';
import { readApiError } from '../../../platform/http/apiFailure';
import { Button } from '../../../shared/kit/Button';
import { EmptyMessage } from './EmptyMessage';
import { ERRORS_SHOWN_BY_PAGE } from './shopListsApi';
import { texts } from './texts';
import type { FailedList } from './useFetchedList';

/** Shown instead of a list that can't be fetched. Only errors of `ERRORS_SHOWN_BY_PAGE` have a message for shoppers. */
export const ListFailure = observer(function ListFailure({ failure, retry }: FailedList) {
  const { message, status } = readApiError(failure);
  return (
    <EmptyMessage icon="icon-error">
      <p role="alert">{(ERRORS_SHOWN_BY_PAGE.includes(status) && message) || texts.defaultErrorMessage}</p>
      <Button onClick={retry}>{texts.retry}</Button>
    </EmptyMessage>
  );
});
