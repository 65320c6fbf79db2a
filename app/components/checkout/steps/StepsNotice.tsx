/*
 * Combines two sources into one message: the error of the checkout service comes first, and the
 * general text about a refused cart is used only without one. The link to validate again appears
 * just for a failed validation request or a refused cart.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { CheckoutService } from '../core/checkoutService';
import type { CheckoutFlow } from './checkoutFlow';
import { texts } from './texts';

/** Shows above the steps why the order can't be placed, and scrolls into view. */
export const StepsNotice = observer(function StepsNotice({ flow: { validator } }: { flow: CheckoutFlow }) {
  const { get } = useServices();
  const { error, hasValidationRequestFailed } = get(CheckoutService);
  const container = useRef<HTMLDivElement>(null);
  const message = error ?? (validator.isRejected && texts.cartRefused);
  // Depends on the text, so rendering the same message again doesn't scroll. With `nearest`, the
  // page doesn't move if the notice is already fully visible.
  useEffect(() => {
    if (message) container.current?.scrollIntoView({ block: 'nearest' });
  }, [message]);
  if (!message) return null;
  return (
    <div ref={container} className="checkout-steps-notice">
      <Alert type="error" live>
        {message}{' '}
        {(hasValidationRequestFailed || validator.isRejected) && (
          <Button variant="link" onClick={() => void validator.run()}>
            {texts.tryAgain}
          </Button>
        )}
      </Alert>
    </div>
  );
});
