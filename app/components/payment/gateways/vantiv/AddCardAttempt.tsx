/*
 * Runs a single attempt from mount to unmount: it refreshes the stored cards, gets a reCAPTCHA
 * result, prepares the transaction, shows the provider's page and stores the card that the page
 * reports. The steps run in sequence in `addCard`, which drives the rendering through
 * `recaptchaSetup`, `frameUrl` and `isLoaded`. The outcome goes to the parent through `onEnd` or
 * `onFail`. Nothing restarts within the component: another attempt needs a new mount, and
 * unmounting aborts the current one.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { RecaptchaCheckbox } from '../../../account/login/RecaptchaCheckbox';
import type { RecaptchaSetup } from '../../../account/login/recaptchaService';
import { CartPaymentStore } from '../../core/cartPayment';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { ProviderContainer } from '../ProviderContainer';
import { PROVIDER_TIMEOUT } from '../withProviderTimeout';
import './AddCardAttempt.css';
import { texts } from './texts';
import { getTransactionUrl, waitForTransactionResult } from './transaction';
import { VantivPayment } from './vantivPayment';

interface AddCardAttemptProps {
  isRetry: boolean;
  host: GatewayFormHost;
  onEnd: (card: PaymentInstrument) => void;
  onFail: (failure: unknown) => void;
}

/** In milliseconds: time that the reCAPTCHA needs to render. */
const RECAPTCHA_RENDER_DELAY = 1000;

/** One attempt to add a card: the reCAPTCHA, if enabled, and then the provider's page in an iframe. */
export const AddCardAttempt = observer(function AddCardAttempt({ isRetry, host, onEnd, onFail }: AddCardAttemptProps) {
  const { config, get, storedCards } = useServices();
  const [recaptchaSetup, setRecaptchaSetup] = useState<RecaptchaSetup>();
  const [frameUrl, setFrameUrl] = useState<string>();
  // Shared by the checkbox and the iframe, which are shown one after the other, so `addCard` has
  // to reset it between them.
  const [isLoaded, setLoaded] = useState(false);

  async function addCard(signal: AbortSignal) {
    await storedCards.fetch({ payment_type: 'auth_capture', ...(isRetry && { UI_isRetry: true }) });
    // Requests aren't cancelled by an abort, so the signal is checked after them. Here it keeps an
    // unmounted attempt from starting a reCAPTCHA.
    signal.throwIfAborted();
    // A host that brings its own `showRecaptcha` displays the challenge itself; otherwise the
    // setup lands in state and the checkbox is rendered below.
    const recaptcha = await get(VantivPayment).initializeRecaptcha(host.showRecaptcha ?? setRecaptchaSetup);
    setRecaptchaSetup(undefined);
    // The checkbox may have set this to true. Left so, the iframe would count as loaded and its
    // timeout would never start.
    setLoaded(false);
    const { auth_capture } = await get(CartPaymentStore).prepare({
      payment_type: 'auth_capture',
      auth_capture: { web_url: window.location.origin },
      recaptcha,
    });
    signal.throwIfAborted();
    setFrameUrl(getTransactionUrl(config.outsideHosts.vantiv, auth_capture?.transaction_setup_id));
    host.onShowCardForm?.();
    // The listener is added in the same synchronous run that sets the URL, so no message can
    // arrive before it. After an abort the promise stays pending, and no card is added.
    const result = await waitForTransactionResult(signal);
    setFrameUrl(undefined);
    setLoaded(false);
    return storedCards.add({
      polytype: 'creditcard',
      last_four_digits: result.LastFour,
      ext_id: result.PaymentAccountID ?? '',
      // The provider doesn't return the expiry date.
      expiry_date: '3000-01-01',
      provider: result.CardLogo,
      holder_name: null,
      name: 'card',
      ext_data: { transaction_id: result.TransactionID },
    });
  }

  // Sees the current props although the effect below runs only on mount. Once the signal is
  // aborted neither callback is called, so a replaced attempt can't report a failure to the
  // parent.
  const start = useEffectEvent((signal: AbortSignal) => {
    addCard(signal).then(
      (card) => signal.aborted || onEnd(card),
      (failure) => signal.aborted || onFail(failure),
    );
  });
  useEffect(() => {
    const controller = new AbortController();
    start(controller.signal);
    return () => controller.abort();
  }, []);

  const handleTimeout = useEffectEvent(() => onFail(new Error("The provider's page did not load in time")));
  useEffect(() => {
    // The limit covers only the loading of the iframe. Time spent on the reCAPTCHA or on filling
    // in the loaded page doesn't count.
    if (!frameUrl || isLoaded) return;
    const timer = setTimeout(() => handleTimeout(), PROVIDER_TIMEOUT);
    return () => clearTimeout(timer);
  }, [frameUrl, isLoaded]);

  return (
    <ProviderContainer isLoading={!isLoaded}>
      {recaptchaSetup && (
        <RecaptchaCheckbox
          action={recaptchaSetup.action}
          onSuccess={recaptchaSetup.onRecaptchaSuccess}
          onExpired={recaptchaSetup.onRecaptchaExpired}
          onRender={() => setTimeout(() => setLoaded(true), RECAPTCHA_RENDER_DELAY)}
        />
      )}
      {frameUrl && <iframe id="iframeVantiv" title={texts.addNewCard} src={frameUrl} onLoad={() => setLoaded(true)} />}
    </ProviderContainer>
  );
});
