import type { CartPayment } from '../../../../shared/records/payment';
import type { PaymentGatewayService } from '../../core/paymentGateway';
import { CardPayment } from '../cardPayment';
import { createScriptLoader } from '../createScriptLoader';
import { texts } from '../texts';
import { withProviderTimeout } from '../withProviderTimeout';

/** The used part of Braintree's API. */
interface Braintree {
  setup(
    token: string,
    integration: 'dropin',
    options: {
      container: string;
      onPaymentMethodReceived: (method: { nonce: string }) => void;
      paymentMethodNonceReceived: (event: unknown, nonce: string) => void;
      onReady: () => void;
    },
  ): void;
}

/** The drop-in UI handles `submit` of this form and responds with a nonce. */
export const FORM_ID = 'formBrainTree';

/** `shopperMessage` is shown to the shopper, `message` is for the error monitoring. */
class CardVerificationError extends Error {
  constructor(
    readonly shopperMessage: string,
    message = shopperMessage,
  ) {
    super(message);
  }
}

/** Cards from Braintree. A nonce is valid for one payment, so each order requests a new one. */
export class BraintreePayment extends CardPayment implements PaymentGatewayService {
  /** Settle the pending `verifyPayment`. */
  private resolveNonce: ((nonce: string) => void) | undefined;
  private rejectNonce: ((reason: CardVerificationError) => void) | undefined;

  readonly loadScript = createScriptLoader<Braintree>('braintree', () => {
    const { braintree } = this.services.config.outsideHosts;
    if (!braintree) throw new Error('No host is configured for Braintree');
    return `${braintree}/js/braintree-2.32.1.min.js`;
  });

  /** Requests a nonce for the card selected in the drop-in UI. Invalid input is only shown there. */
  async verifyPayment(): Promise<Partial<CartPayment>> {
    const createError = () => new CardVerificationError(texts.creditCardFields.error);
    this.rejectNonce?.(createError());
    const nonce = new Promise<string>((resolve, reject) => {
      this.resolveNonce = resolve;
      this.rejectNonce = reject;
      setTimeout(() => {
        if (this.rejectNonce !== reject) return;
        const form = document.getElementById(FORM_ID);
        if (form) form.dispatchEvent(new Event('submit', { bubbles: true, cancelable: true }));
        else reject(new CardVerificationError(texts.defaultErrorMessage, `#${FORM_ID} is missing!`));
      });
    });
    return createPayment(await withProviderTimeout(nonce, createError));
  }

  /** Called with a new nonce. */
  verifiedPayment(nonce: string) {
    this.resolveNonce?.(nonce);
  }

  /** Only handles errors of `verifyPayment`. */
  customErrorHandler(failure: unknown) {
    if (!(failure instanceof CardVerificationError)) return undefined;
    return this.services.errorModalService.open(failure.shopperMessage, texts.ok);
  }

  /** The nonce can't be used again: reload the form. */
  onAfterCheckoutError() {
    void this.services.rootScope.reloadState();
  }
}

export const createPayment = (nonce: string): Partial<CartPayment> => ({
  auth_capture: { payment_instrument: { ext_id: nonce } },
});
