import type { Order } from '../../../shared/records/order';
import { isSafeUrl } from '../../../shell/urls';
import type { Services } from '../../../shell/services';
import { OrderOverlay } from '../../checkout/core/orderOverlay';
import type { CheckoutOptions, OrderParams, PaymentGatewayService } from '../core/paymentGateway';
import { PAYPAL_ERROR_REDIRECT_KEY } from './payPalState';

/** The order is paid on PayPal's own page, and placed when the shopper comes back from there. */
export class PayPalPayment implements PaymentGatewayService {
  readonly status = { loaded: true, ready: true };

  constructor(private readonly services: Services) {}

  /** What the order holds besides is kept in the tab with all that was chosen for it. */
  checkout(_: OrderParams, { response }: CheckoutOptions): Promise<Order> {
    const { get, legacyStorage, router } = this.services;
    const address = response?.paypal?.approval_url;
    if (!address || !isSafeUrl(address)) return Promise.reject(new Error());
    legacyStorage.setItem(PAYPAL_ERROR_REDIRECT_KEY, router.globals.current.name);
    // He may change his mind before that page comes.
    get(OrderOverlay).close();
    window.location.assign(address);
    return new Promise(() => {});
  }
}
