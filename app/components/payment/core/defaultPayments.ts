import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { OrderPlacing } from '../../checkout/core/orderPlacing';
import type { OrderParams, PaymentGatewayService } from './paymentGateway';

/** Paid when the goods change hands. The gateways of cards place their orders through it too. */
export class DefaultPayments implements PaymentGatewayService {
  readonly status = { loaded: false, ready: true };

  constructor(private readonly services: Services) {}

  async checkout(params: OrderParams, { postCheckoutRoute }: { postCheckoutRoute?: string } = {}): Promise<Order> {
    const { analytics, get, rootScope } = this.services;
    const checkoutAnalytics = get(CheckoutAnalytics);
    const placing = get(OrderPlacing);
    const isChange = rootScope.modifyingOrder;
    let order: Order;
    try {
      order = await placing.place(params);
    } catch (failure) {
      checkoutAnalytics.placeOrderClick({ order: null, success: false });
      throw failure;
    }
    if (!isChange) {
      const { id, order_items: orderItems } = order;
      analytics.logCheckoutStep(5, params.payment_type, orderItems);
      analytics.logCheckoutCompletion(order);
      analytics.logCriteoOrderConfirmation({ id, orderItems });
      checkoutAnalytics.placeOrderClick({ order, success: true });
      analytics.logFBPurchase(order);
    }
    await placing.showConfirmation(order, postCheckoutRoute);
    return order;
  }
}
