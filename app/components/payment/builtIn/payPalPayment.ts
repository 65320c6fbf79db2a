import type { Order } from '../../../shared/records/order';
import { mayOpen } from '../../../shell/addresses';
import type { Services } from '../../../shell/services';
import type { CheckoutOptions, OrderParams, PaymentGatewayService } from '../core/paymentGateway';

/** Where PayPal sends the shopper back to. */
export const PAYPAL_STATE = 'main.checkout.paypal';
/** The name of the page from which the shopper left for PayPal. */
export const PAYPAL_ERROR_REDIRECT = 'paypalErrorRedirect';
/** What the order holds besides. How old the shopper is stays here. */
const PAYPAL_ORDER = 'paypalOrder';

type KeptOrder = Pick<OrderParams, 'cart_id' | 'contact_info' | 'leave_unattended'>;

/** The order is paid on PayPal's own page, and placed when the shopper comes back from there. */
export class PayPalPayment implements PaymentGatewayService {
  readonly status = { loaded: true, ready: true };

  constructor(private readonly services: Services) {}

  checkout({ cart_id, contact_info, leave_unattended }: OrderParams, { response }: CheckoutOptions): Promise<Order> {
    const { legacyStorage, router } = this.services;
    const address = response?.paypal?.approval_url;
    if (!address || !mayOpen(address)) return Promise.reject(new Error());
    legacyStorage.setItem(PAYPAL_ERROR_REDIRECT, router.globals.current.name);
    legacyStorage.setItem(PAYPAL_ORDER, { cart_id, contact_info, leave_unattended } satisfies KeptOrder);
    window.location.assign(address);
    return new Promise(() => {});
  }

  /** The page that the shopper left with it is gone. */
  takeKeptOrder() {
    const { legacyStorage } = this.services;
    const kept = legacyStorage.getItem<KeptOrder>(PAYPAL_ORDER);
    legacyStorage.removeItem(PAYPAL_ORDER);
    return kept ?? {};
  }
}
