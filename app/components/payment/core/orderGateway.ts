import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { OrderSubmission } from '../../checkout/core/orderSubmission';
import type { OrderParams, PaymentGatewayService, RecaptchaResult, ShowRecaptcha } from './paymentGateway';

/** Places orders. Subclasses add their `status`. */
export abstract class OrderGateway implements PaymentGatewayService {
  abstract readonly status: PaymentGatewayService['status'];

  constructor(protected readonly services: Services) {}

  async checkout(params: OrderParams, { postCheckoutRoute }: { postCheckoutRoute?: string } = {}): Promise<Order> {
    const { analytics, get, rootScope } = this.services;
    const checkoutAnalytics = get(CheckoutAnalytics);
    const submission = get(OrderSubmission);
    const isOrderEdit = rootScope.modifyingOrder;
    let order: Order;
    try {
      order = await submission.place(params);
    } catch (failure) {
      checkoutAnalytics.placeOrderClick({ order: null, success: false });
      throw failure;
    }
    if (!isOrderEdit) {
      const { id, order_items: orderItems } = order;
      analytics.logCheckoutStep(5, params.payment_type, orderItems);
      analytics.logCheckoutCompletion(order);
      analytics.logCriteoOrderConfirmation({ id, orderItems });
      checkoutAnalytics.placeOrderClick({ order, success: true });
      analytics.logFBPurchase(order);
    }
    await submission.showConfirmation(order, postCheckoutRoute);
    return order;
  }

  /** Resolves to `undefined` if reCAPTCHA is disabled for payments. */
  async initializeRecaptcha(show: ShowRecaptcha): Promise<RecaptchaResult> {
    const { paymentsEnabled, siteKey } = this.services.config.googleRecaptcha;
    if (!paymentsEnabled) return undefined;
    return new Promise((resolve, reject) => {
      const fail = (reason: 'isRecaptchaError' | 'isRecaptchaAbort') =>
        reject(Object.assign(new Error('Recaptcha error - payments'), { [reason]: true }));
      const shown = show({
        action: 'CHECKOUT',
        onRecaptchaSuccess: (token) => resolve({ token, siteKey }),
        onRecaptchaExpired: () => fail('isRecaptchaError'),
      });
      Promise.resolve(shown).catch(() => fail('isRecaptchaAbort'));
    });
  }
}
