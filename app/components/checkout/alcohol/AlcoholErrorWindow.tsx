/*
 * Lists the possible reasons why alcohol was refused and offers a button to the cart.
 * `isAlcoholError` changes only the wording: true gives the error title and the `ok` label, false
 * the warning title and `returnToCart`. Closing by the header dismisses the window without
 * navigating, whereas the button does both.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { texts as windows } from '../../../shared/modals/texts';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Why alcohol can't be brought, and the way back to the cart. */
export const AlcoholErrorWindow = observer(function AlcoholErrorWindow({
  isAlcoholError,
  dismiss,
}: WindowProps & { isAlcoholError: boolean }) {
  const { router } = useServices();
  const { alcoholCompliance, ok, returnToCart, warning } = texts;
  const { alcoholQuantity, errorPossibleReasons, errorTryAgain, unattendedDelivery, warnMessage, zipCodeIneligible } =
    alcoholCompliance;

  /** The cart may be the page behind, which then stays. */
  function goToCart() {
    // Dismissing comes first and doesn't depend on the navigation: if the cart is already the
    // current page, `go` changes nothing, yet the window still has to disappear.
    dismiss();
    void router.stateService.go('main.checkout.cart');
  }

  return (
    <>
      <WindowHeader onClose={() => dismiss()}>{isAlcoholError ? windows.error : warning}</WindowHeader>
      <WindowBody>
        <Alert type="warning">{warnMessage}</Alert>
        <p>{errorPossibleReasons}</p>
        {[zipCodeIneligible, alcoholQuantity, unattendedDelivery].map((reason) => (
          <p key={reason}>{reason}</p>
        ))}
        <p>{errorTryAgain}</p>
      </WindowBody>
      <WindowButtons>
        <Button onClick={goToCart}>{isAlcoholError ? ok : returnToCart}</Button>
      </WindowButtons>
    </>
  );
});
