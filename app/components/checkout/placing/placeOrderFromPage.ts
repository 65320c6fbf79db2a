import type { Id } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { CartPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import type { PaymentGatewayService } from '../../payment/core/paymentGateway';
import { getGiftCardPayments } from '../../payment/giftCards/giftCards';
import { CheckoutService } from '../core/checkoutService';
import { handleOrderStopped, showOrderFailure } from './orderFailure';
import { OrderOverlay } from './orderOverlay';
import { OrderStopped } from './orderStopped';
import type { OrderParams } from './orderSubmission';
import { openPaymentPage } from './payPal/openPaymentPage';
import { placeOrder } from './placeOrder';

export interface PlaceOrderOptions {
  cart_id: Id;
  /** Called after the shopper has seen why the order was not placed. */
  checkoutErrorCallback?: (failure: unknown) => void;
  /** Opens instead of the confirmation page. */
  postCheckoutRoute?: string;
  /** Runs after the order has been verified and before it is paid, for example to start a membership. */
  prepare?: () => Promise<unknown>;
}

/** Pays with the gateway and places the order. Call it through `CheckoutService.performCheckout`. */
export async function placeOrderFromPage(
  services: Services,
  record: CartPayment,
  gateway: PaymentGatewayService,
  { cart_id, checkoutErrorCallback, prepare }: PlaceOrderOptions,
): Promise<Order> {
  const { cartService, get } = services;
  const [checkout, overlay, payments] = [get(CheckoutService), get(OrderOverlay), get(CartPaymentStore)];
  let isPaymentStored = false;

  async function pay(isOrdered: boolean): Promise<OrderParams> {
    if (isOrdered) return { ...record, cart_id };
    await prepare?.();
    const giftCards = payments.payment?.gift_cards ?? record.gift_cards;
    const gift_cards = giftCards && getGiftCardPayments(giftCards, cartService.getCartFinalTotal());
    const payment: OrderParams = {
      ...record,
      cart_id,
      ...(gift_cards && { gift_cards: gift_cards.filter(({ amount }) => Number(amount) > 0) }),
      ...(await gateway.verifyPayment?.()),
    };
    overlay.open();
    const paidWith = payment[payment.payment_type as 'auth_capture'];
    checkout.setLastUsedPaymentInstrument(paidWith?.payment_instrument);
    const response = await payments.save(payment);
    isPaymentStored = true;
    await gateway.checkout?.(response, (url) => openPaymentPage(services, url));
    return payment;
  }

  try {
    // `verifyPayment` may need input on the page, so the overlay opens after it.
    if (!gateway.verifyPayment) overlay.open();
    return await placeOrder(services, { pay, onPlaced: () => gateway.checkoutComplete?.() });
  } catch (failure) {
    overlay.close();
    checkout.logCheckoutErrorAnalytics(failure);
    const handling =
      gateway.customErrorHandler?.(failure) ??
      (failure instanceof OrderStopped
        ? handleOrderStopped(services, failure)
        : showOrderFailure(services, failure, isPaymentStored));
    void handling
      .then(
        () => gateway.onAfterCheckoutError?.(),
        () => {},
      )
      .finally(() => checkoutErrorCallback?.(failure));
    throw failure;
  }
}
