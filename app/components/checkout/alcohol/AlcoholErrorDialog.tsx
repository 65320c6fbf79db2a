import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { texts as windows } from '../../../shared/modals/texts';
import { useServices } from '../../../shell/services';
import { AlcoholValidation } from './alcoholValidation';
import { texts } from './texts';

export interface AlcoholErrorProps {
  /** It isn't ordered yet. */
  isAlcoholError?: boolean;
  /** As the server says it. */
  reason?: string;
}

/** Why alcohol can't be brought, and the way back to the cart; or to the time, where the cart's page can't change it. */
export const AlcoholErrorDialog = observer(function AlcoholErrorWindow({
  isAlcoholError,
  reason,
  dismiss,
}: DialogProps & AlcoholErrorProps) {
  const { auth, get, router } = useServices();
  const isTimeNext =
    router.globals.current.name === 'main.checkout.checkoutPage' && get(AlcoholValidation).isAlcoholDisallowedAtTime;
  const { alcoholCompliance, ok, returnToCart, warning } = texts;
  const { alcoholQuantity, errorPossibleReasons, errorTryAgain, unattendedDelivery, zipCodeIneligible } =
    alcoholCompliance;
  const [warnMessage, reasons] = auth.intent.delivery()
    ? [alcoholCompliance.warnMessage, [zipCodeIneligible, alcoholQuantity, unattendedDelivery]]
    : [alcoholCompliance.warnMessagePickup, [alcoholQuantity]];

  /** The cart may be the page behind, which then stays. */
  function goOn() {
    dismiss();
    if (!isTimeNext) void router.stateService.go('main.checkout.cart');
  }

  return (
    <>
      <DialogHeader onClose={() => dismiss()}>{isAlcoholError ? windows.error : warning}</DialogHeader>
      <DialogBody>
        <Alert type="warning">{warnMessage}</Alert>
        {(reason ? [reason] : [errorPossibleReasons, ...reasons]).map((text) => (
          <p key={text}>{text}</p>
        ))}
        <p>{errorTryAgain}</p>
      </DialogBody>
      <DialogButtons>
        <Button onClick={goOn}>{isAlcoholError || isTimeNext ? ok : returnToCart}</Button>
      </DialogButtons>
    </>
  );
});
