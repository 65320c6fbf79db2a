import { ShopperError } from '../../../platform/http/apiFailure';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { finishOrder } from './finishOrder';
import { OrderStopped } from './orderStopped';
import { type OrderParams, OrderSubmission } from './orderSubmission';
import { sendOrder } from './sendOrder';
import { texts } from './texts';
import { verifyOrder } from './verifyOrder';

export interface OrderAttempt {
  /**
   * Returns the payment that is sent with the order. Stays pending if the shopper leaves for an external payment page.
   * `isOrdered`: the cart is already ordered, so nothing may be charged. The order is only looked up.
   */
  pay: (isOrdered: boolean) => Promise<OrderParams>;
  /** Called after the order was placed. */
  onPlaced?: (order: Order) => void;
}

/**
 * All steps from "Place Order" to the confirmation. They run after a click on the button, and again after the return
 * from an external payment page. Rejects with the reason if the order was not placed.
 */
export async function placeOrder(services: Services, { pay, onPlaced }: OrderAttempt): Promise<Order> {
  const { postCheckoutRoute, shown } = services.get(OrderChoices);
  await savePendingChanges(services);
  const isOrdered = shown !== undefined && !(await verifyOrder(services, shown));
  const payment = await pay(isOrdered);
  // After a lost response this finds the order instead of sending it again.
  const order = await sendOrder(services, payment, postCheckoutRoute);
  await services.get(OrderSubmission).showConfirmation(order, postCheckoutRoute);
  await finishOrder(services, order, onPlaced);
  return order;
}

/** The order has to contain the latest changes of the cart and the gift cards. */
async function savePendingChanges({ cartService, get }: Services) {
  if (cartService.currentListStore?.hasUnsentChanges && !(await cartService.sync()))
    throw new ShopperError(texts.orderUnanswered);
  await get(CartPaymentStore)
    .waitForGiftCards()
    .catch((cause) => {
      // The gift card form has shown the error.
      throw new OrderStopped('', undefined, { cause });
    });
}
