/*
 * Turns a payment into a placed order and reports the outcome to analytics. `sendOrder` merges the
 * payment with the data from `getFulfillmentParams`, which wins over payment fields of the same
 * name, and leaves sending to `OrderSubmission`. A failure is reported and passed on to the
 * caller.
 */
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { getBirthday } from '../../account/orders/edit/birthday';
import { CheckoutService } from '../core/checkoutService';
import { type OrderParams, OrderSubmission } from './orderSubmission';

/**
 * Sends the order with contact, address and age data, and reports the result to analytics. If the response is lost, the
 * order is looked up.
 */
export async function sendOrder(services: Services, payment: OrderParams, postCheckoutRoute?: string): Promise<Order> {
  const { analytics, get, rootScope } = services;
  const checkoutAnalytics = get(CheckoutAnalytics);
  // Read before sending, so that the check below uses the mode in which the order was started even
  // if it changes meanwhile.
  const isOrderEdit = rootScope.modifyingOrder;
  const params = { ...payment, ...getFulfillmentParams(services), ...(postCheckoutRoute && { postCheckoutRoute }) };
  let order: Order;
  try {
    order = await get(OrderSubmission).place(params);
  } catch (failure) {
    // Reported for order edits too, whereas the success events below are limited to new orders.
    checkoutAnalytics.placeOrderClick({ order: null, success: false });
    throw failure;
  }
  if (!isOrderEdit) {
    const { id, order_items: orderItems } = order;
    analytics.logCheckoutStep(5, payment.payment_type, orderItems);
    analytics.logCheckoutCompletion(order);
    analytics.logCriteoOrderConfirmation({ id, orderItems });
    checkoutAnalytics.placeOrderClick({ order, success: true });
    analytics.logFBPurchase(order);
  }
  return order;
}

function getFulfillmentParams(services: Services): Partial<OrderParams> {
  const { auth, config, get } = services;
  const { contactInfo: contact_info, deliveryAddress, leaveUnattended: leave_unattended } = get(CheckoutService);
  // Data that doesn't apply is left out. A contact whose `phone_number` is `null` is dropped as a
  // whole, while an empty string counts as present. `leave_unattended: false` is sent.
  return {
    ...(config.alcoholCompliance.enabled && { user_birthday: getBirthday(services) || null }),
    ...(auth.intent.delivery() && { delivery_address: { ...deliveryAddress } }),
    ...(Object.values(contact_info).every((value) => value != null) && { contact_info }),
    ...(leave_unattended !== undefined && { leave_unattended }),
  };
}
