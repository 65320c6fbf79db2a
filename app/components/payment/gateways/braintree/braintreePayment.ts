import type { CartPayment } from '../../../../shared/records/payment';
import type { PaymentGatewayService } from '../../core/paymentGateway';
import { CardPayment } from '../cardPayment';
import { withProviderTimeout } from '../withProviderTimeout';
import { createScriptLoader } from '../createScriptLoader';
import { texts } from '../texts';

/** What the company's script offers, as far as it is used here. */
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

/** What the company has drawn takes over this form, and answers when it is sent. */
export const FORM_ID = 'formBrainTree';

/** Says it to the shopper, and what it was to everybody else. */
class CardVerificationError extends Error {
  constructor(
    readonly shopperMessage: string,
    message = shopperMessage,
  ) {
    super(message);
  }
}

/** Cards that Braintree draws, and gives for a single payment. */
export class BraintreePayment extends CardPayment implements PaymentGatewayService {
  /** Ends the verification that is under way. */
  private resolveNonce: ((nonce: string) => void) | undefined;
  private rejectNonce: ((reason: CardVerificationError) => void) | undefined;

  readonly loadScript = createScriptLoader<Braintree>('braintree', () => {
    const { braintree } = this.services.configConstants.outsideHosts;
    if (!braintree) throw new Error('Braintree has no host');
    return `${braintree}/js/braintree-2.32.1.min.js`;
  });

  /** Has the company give the card that is chosen in its frame. What is wrong with it stands there, and nowhere else. */
  async verifyPayment(): Promise<Partial<CartPayment>> {
    const fault = () => new CardVerificationError(texts.creditCardFields.error);
    this.rejectNonce?.(fault());
    const given = new Promise<string>((resolve, reject) => {
      this.resolveNonce = resolve;
      this.rejectNonce = reject;
      setTimeout(() => {
        if (this.rejectNonce !== reject) return;
        const form = document.getElementById(FORM_ID);
        if (form) form.dispatchEvent(new Event('submit', { bubbles: true, cancelable: true }));
        else reject(new CardVerificationError(texts.defaultErrorMessage, `#${FORM_ID} is missing!`));
      });
    });
    return createPayment(await withProviderTimeout(given, fault));
  }

  /** The company has given a card. */
  verifiedPayment(nonce: string) {
    this.resolveNonce?.(nonce);
  }

  /** Nobody else knows why there is no card. */
  customErrorHandler(failure: unknown) {
    if (!(failure instanceof CardVerificationError)) return undefined;
    return this.services.errorModalService.open(failure.shopperMessage, texts.ok);
  }

  /** What was given can't be used again: the form starts anew. */
  onAfterCheckoutError() {
    void this.services.rootScope.reloadState();
  }
}

export const createPayment = (nonce: string): Partial<CartPayment> => ({
  auth_capture: { payment_instrument: { ext_id: nonce } },
});
