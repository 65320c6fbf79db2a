import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { texts as dialogTexts } from '../../../shared/modals/texts';
import { useServices } from '../../../shell/services';
import { AlcoholValidation } from './alcoholValidation';
import { texts } from './texts';

export interface AlcoholErrorProps {
  /** The order has not been sent yet. */
  isAlcoholError?: boolean;
  /** Message from the server. */
  reason?: string;
}

/**
 * Explains why alcohol can't be delivered or picked up. Leads to the cart; on the checkout page to the timeslot step if
 * the timeslot is the reason.
 */
export const AlcoholErrorDialog = observer(function AlcoholErrorDialog({
  isAlcoholError,
  reason,
  dismiss,
}: DialogProps & AlcoholErrorProps) {
  const { auth, get, router } = useServices();
  const isTimeslotReason =
    router.globals.current.name === 'main.checkout.checkoutPage' && get(AlcoholValidation).isAlcoholDisallowedAtTime;
  const { alcoholCompliance, ok, returnToCart, warning } = texts;
  const { alcoholQuantity, errorPossibleReasons, errorTryAgain, unattendedDelivery, zipCodeIneligible } =
    alcoholCompliance;
  const [warnMessage, reasons] = auth.intent.delivery()
    ? [alcoholCompliance.warnMessage, [zipCodeIneligible, alcoholQuantity, unattendedDelivery]]
    : [alcoholCompliance.warnMessagePickup, [alcoholQuantity]];

  /** If the cart page is already open, `go` has no effect. */
  function goToCart() {
    dismiss();
    if (!isTimeslotReason) void router.stateService.go('main.checkout.cart');
  }

  return (
    <>
      <DialogHeader onClose={() => dismiss()}>{isAlcoholError ? dialogTexts.error : warning}</DialogHeader>
      <DialogBody>
        <Alert type="warning">{warnMessage}</Alert>
        {(reason ? [reason] : [errorPossibleReasons, ...reasons]).map((text) => (
          <p key={text}>{text}</p>
        ))}
        <p>{errorTryAgain}</p>
      </DialogBody>
      <DialogButtons>
        <Button onClick={goToCart}>{isAlcoholError || isTimeslotReason ? ok : returnToCart}</Button>
      </DialogButtons>
    </>
  );
});
