/*
 * Completes a checkout after PayPal has sent the shopper back. The payment comes from the page
 * URL, and storage tells whether it was already sent with an order. A new payment goes through
 * `place`, which runs the common `placeOrder` steps, and a known one through `showOrder`, which
 * opens or looks up its order. If neither leads to an order and `handleOrderStopped` hasn't dealt
 * with the failure, the shopper returns to the state stored under `PAYPAL_ERROR_REDIRECT_KEY`.
 */
import { readApiError, ShopperError } from '../../../../platform/http/apiFailure';
import type { Id } from '../../../../shared/records/common';
import { withFallback } from '../../../../shared/util/withFallback';
import type { Services } from '../../../../shell/services';
import { OrderChoices, PAYPAL_STATE } from '../../../cart/order/orderChoices';
import { CartPaymentStore } from '../../../payment/core/cartPayment';
import { CheckoutService } from '../../core/checkoutService';
import { handleOrderStopped } from '../orderFailure';
import { OrderOverlay } from '../orderOverlay';
import { OrderStopped } from '../orderStopped';
import { OrderSubmission } from '../orderSubmission';
import { placeOrder } from '../placeOrder';
import { SENT_ORDER_KEY } from '../recoverSentOrder';
import { texts } from '../texts';
import { PAYPAL_ERROR_REDIRECT_KEY } from './openPaymentPage';

/** Storage key for the last PayPal payment sent with an order. */
const PAYPAL_PAYMENT_KEY = 'paypalPayment';

/** In milliseconds: how long to look for an order that was sent before. */
const SEARCH_TIMEOUT = 6000;

/** Persisted: the property names are part of the storage format. */
interface SentPayment {
  id: string;
  /**
   * Missing from the time the payment is handed over until the order is placed.
   */
  order?: Id;
}

/**
 * Places the order after the return from PayPal. A payment is used for one order only, even if its URL is opened again.
 */
export async function placePayPalOrder(services: Services) {
  const { errorModalService, get, legacyStorage, router } = services;
  const { href } = window.location;
  const payment = {
    payment_id: /paymentId=([\w-]+)/.exec(href)?.[1] ?? null,
    payer_id: /PayerID=(\w+)/.exec(href)?.[1] ?? null,
    return_url: href,
  };
  const sent = legacyStorage.getItem<SentPayment>(PAYPAL_PAYMENT_KEY);
  // Opening a URL with `paymentId=PAY-1` again finds `PAY-1` in storage, so the payment isn't sent
  // with a second order.
  const isSent = payment.payment_id !== null && payment.payment_id === sent?.id;
  try {
    if (isSent ? await showOrder(services, sent) : await place(services, payment)) return;
  } catch (failure) {
    get(OrderOverlay).close();
    const { message } = readApiError(failure);
    if (!(failure instanceof OrderStopped))
      await errorModalService.open(message || texts.defaultErrorMessage, 'OK').catch(() => {});
    else if (await handleOrderStopped(services, failure)) return;
  } finally {
    // Also runs on the early returns above, and before the navigation back.
    get(OrderChoices).endOrdering();
  }
  const previousState = legacyStorage.getItem<string>(PAYPAL_ERROR_REDIRECT_KEY) ?? 'main.checkout.payment';
  // Replaces the history entry, so "Back" doesn't lead to the PayPal return URL again.
  void router.stateService.go(previousState, {}, { location: 'replace' });
}

async function place(
  services: Services,
  paypal: { payment_id: string | null; payer_id: string | null; return_url: string },
) {
  const { auth, cartService, get, legacyStorage } = services;
  const checkout = get(CheckoutService);
  // Called twice: before sending without an order, then with its id. If the page is closed in
  // between, the entry without `order` makes the next visit search for the order.
  const storePayment = (order?: Id) => {
    if (paypal.payment_id) legacyStorage.setItem(PAYPAL_PAYMENT_KEY, { id: paypal.payment_id, order });
  };
  get(OrderOverlay).open();
  await auth.getProfile();
  // `sendOrder` reads the address from `CheckoutService`, which has lost it if the return from
  // PayPal loaded the app anew.
  if (auth.intent.delivery() && !checkout.deliveryAddress)
    checkout.setDeliveryAddress((await checkout.getSelectedDeliveryAddress()) ?? null);
  await placeOrder(services, {
    async pay() {
      const cart_id = cartService.getCartId() ?? '';
      const { gift_cards } = await get(CartPaymentStore).fetch(cart_id);
      storePayment();
      return { cart_id, payment_type: 'paypal', paypal, gift_cards };
    },
    onPlaced: ({ id }) => storePayment(id),
  });
  return true;
}

/** The payment was already sent: shows its order. Resolves to `false` if there is none. */
async function showOrder({ get, legacyStorage, router }: Services, { order }: SentPayment) {
  if (order) {
    await router.stateService.go('main.checkout.confirmation', { orderId: order }, { location: 'replace' });
    return true;
  }
  await withFallback(get(OrderSubmission).pollSentOrder(true), undefined, SEARCH_TIMEOUT);
  // Another state means that the search has opened a page or the shopper has moved on, so no
  // navigation back is needed.
  if (router.globals.current.name !== PAYPAL_STATE) return true;
  if (legacyStorage.getItem(SENT_ORDER_KEY)) throw new ShopperError(texts.orderUnanswered);
  return false;
}
