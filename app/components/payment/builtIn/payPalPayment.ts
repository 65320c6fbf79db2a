/*
 * Sends the shopper to the approval page that comes with the payment. There is nothing to enter
 * beforehand, so the status is constantly ready.
 */
import type { CartPayment } from '../../../shared/records/payment';
import { isSafeUrl } from '../../../shell/urls';
import type { PaymentGatewayService } from '../core/paymentGateway';

/** Payment on PayPal's site. */
export class PayPalPayment implements PaymentGatewayService {
  readonly status = { loaded: true, ready: true };

  async checkout({ paypal }: CartPayment, openPage: (url: string) => Promise<never>) {
    const url = paypal?.approval_url;
    // Stops before leaving the shop if the address is missing or rejected.
    if (!url || !isSafeUrl(url)) throw new Error('PayPal has no page for this payment');
    await openPage(url);
  }
}
