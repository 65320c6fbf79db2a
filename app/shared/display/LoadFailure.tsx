/*
 * Tells the shopper that loading failed and leaves the retry to the caller. It keeps no state, so
 * it stays until the caller stops rendering it.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../kit/Alert';
import { Button } from '../kit/Button';
import { texts } from './texts';

/** Error message with a retry button. */
export const LoadFailure = observer(function LoadFailure({ onRetry }: { onRetry: () => void }) {
  return (
    <Alert type="error" live>
      {texts.defaultErrorMessage}{' '}
      <Button variant="link" onClick={onRetry}>
        {texts.tryAgain}
      </Button>
    </Alert>
  );
});
