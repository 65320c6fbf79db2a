import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';
import { OrderOverlay } from '../../checkout/core/orderOverlay';
import type { CheckoutOptions, OrderParams, PaymentGatewayService } from '../core/paymentGateway';
import { PAYPAL_ERROR_REDIRECT_KEY } from './payPalState';

/** Redirects to PayPal for the payment. The order is placed after the return. */
export class PayPalPayment implements PaymentGatewayService {
  readonly status = { loaded: true, ready: true };

  constructor(private readonly services: Services) {}

  /** Other order data is restored from `OrderChoices` after the return. */
  checkout(_: OrderParams, { response }: CheckoutOptions): Promise<Order> {
    const { get, legacyStorage, router } = this.services;
    const approvalUrl = response?.paypal?.approval_url;
    if (!approvalUrl || !isSafeUrl(approvalUrl)) return Promise.reject(new Error());
    legacyStorage.setItem(PAYPAL_ERROR_REDIRECT_KEY, router.globals.current.name);
    // The shopper may cancel before the PayPal page has loaded.
    get(OrderOverlay).close();
    window.location.assign(approvalUrl);
    return new Promise(() => {});
  }
}
