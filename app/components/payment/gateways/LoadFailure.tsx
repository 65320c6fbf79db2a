import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { texts } from './texts';

/** Stands in the place of what couldn't be had. */
export function LoadFailure({ onRetry, live }: { onRetry: () => void; live?: boolean }) {
  return (
    <Alert type="error" live={live}>
      {texts.defaultErrorMessage}{' '}
      <Button variant="link" onClick={onRetry}>
        {texts.tryAgain}
      </Button>
    </Alert>
  );
}
