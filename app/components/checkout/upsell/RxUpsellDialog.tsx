/*
 * Shows a dialog that offers to add groceries to a prescription order or go on to the hosted
 * checkout. The close icon and the groceries button merely close it. The continue button runs
 * `goToHostedCheckout`, which fetches a redirect, marks the regular cart and leaves the page; its
 * failures are handled there, so the click handler need not wait for it.
 */
import { observer } from 'mobx-react-lite';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { AuthApi } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { Closeable } from '../../../shared/widgets/Closeable';
import { type Services, useServices } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import { RegularCart } from '../../cart/flows/regularCart';
import './RxUpsellDialog.css';
import { texts } from './texts';

/** Suggests adding groceries to a prescription order. */
export const RxUpsellModal = observer(function RxUpsellModal({ close }: DialogProps) {
  const services = useServices();
  const { addGroceries, continueCheckout, legal, subtitle, title } = texts.rxDialog;
  return (
    <>
      <DialogBar className="kit-window-header">
        <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} />
        <Button
          variant="plain"
          round
          iconBefore="icon-close"
          aria-label={texts.aria.modalClose}
          onClick={() => close()}
        />
      </DialogBar>
      <img className="rx-upsell-image" src={getImageUrl('images/rx-upsell-image.png')} alt={texts.clientName} />
      <div className="rx-upsell-body">
        <h2>{title}</h2>
        <p>{subtitle}</p>
        {legal && <small>{legal}</small>}
        <Button fullWidth onClick={() => close()}>
          {addGroceries}
        </Button>
        <Button fullWidth variant="outline" onClick={() => void goToHostedCheckout(services, close)}>
          {continueCheckout}
        </Button>
      </div>
    </>
  );
});

/**
 * `close` and `dismiss` are the same function here, so both ways out end the dialog alike.
 */
export const ReactRxUpsellModal = () => <Closeable>{(end) => <RxUpsellModal close={end} dismiss={end} />}</Closeable>;

/** Guests continue after logging in. After other failures the dialog stays open. */
async function goToHostedCheckout({ get, registrationService }: Services, close: () => void) {
  try {
    // Nothing is marked until this reply has arrived, so a failed request leaves the cart as it
    // was.
    const { auth_token, location } = await get(AuthApi).getOneCartCheckoutRedirect();
    get(RegularCart).markEndedHere();
    await get(OneCartService).redirectToPBT(location, auth_token, 'checkout');
  } catch (failure) {
    if (readApiError(failure).error !== API_ERROR_CODES.PII_UNAUTHORIZED) return;
    // Closing comes first, so code that awaits the end of the dialog goes on without waiting for
    // the login.
    close();
    const loginContext = LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT;
    // Not awaited. The empty handler keeps a failed login prompt from becoming an unhandled
    // rejection.
    registrationService.promptLoginHere({ loginContext }).catch(() => {});
  }
}
