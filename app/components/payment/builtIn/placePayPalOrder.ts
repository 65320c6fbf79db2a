/*
 * Finishes a PayPal checkout when the shopper comes back to the shop. The payment ID in the URL is
 * compared with the one in storage: a new payment goes to `place`, which orders, and a known one
 * goes to `showOrder`, which looks for the existing order. If neither leads to an order, the
 * shopper sees an error where there is one and returns to the page from which they left for
 * PayPal.
 */
import { readApiError, ShopperError } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { OrderChoices } from '../../checkout/core/orderChoices';
import { OrderOverlay } from '../../checkout/core/orderOverlay';
import { OrderStopped } from '../../checkout/core/orderSnapshot';
import { OrderSubmission } from '../../checkout/core/orderSubmission';
import { finishOrder, getFulfillmentParams, handleOrderStopped } from '../../checkout/core/placeOrder';
import { SENT_ORDER_KEY } from '../../checkout/core/recoverSentOrder';
import { texts as orderTexts } from '../../checkout/core/texts';
import { verifyOrder } from '../../checkout/core/verifyOrder';
import { CartPaymentStore } from '../core/cartPayment';
import { DefaultPayments } from '../core/defaultPayments';
import { PAYPAL_ERROR_REDIRECT_KEY, PAYPAL_STATE } from './payPalState';
import { texts } from './texts';

/** Storage key for the last PayPal payment sent with an order. */
const PAYPAL_PAYMENT_KEY = 'paypalPayment';

/** In milliseconds: how long to look for an order that was sent before. */
const SEARCH_TIMEOUT = 6000;

/** Persisted: the property names are part of the storage format. */
interface SentPayment {
  id: string;
  /**
   * Absent from the time the order is sent until its response arrives.
   */
  order?: Id;
}

/**
 * Places the order after the return from PayPal. A payment is used for one order only, even if its URL is opened again.
 */
export async function placePayPalOrder(services: Services) {
  const { errorModalService, get, legacyStorage, router } = services;
  const { href } = window.location;
  // Searches the whole address, so the parameters are found behind a hash as well.
  // `paymentId=AB-1&PayerID=C2` gives "AB-1" and "C2", and a missing parameter gives null.
  const payment = {
    payment_id: /paymentId=([\w-]+)/.exec(href)?.[1] ?? null,
    payer_id: /PayerID=(\w+)/.exec(href)?.[1] ?? null,
    return_url: href,
  };
  const sent = legacyStorage.getItem<SentPayment>(PAYPAL_PAYMENT_KEY);
  const isSent = payment.payment_id !== null && payment.payment_id === sent?.id;
  try {
    if (isSent ? await showOrder(services, sent) : await place(services, payment)) return;
  } catch (failure) {
    get(OrderOverlay).close();
    const { message } = readApiError(failure);
    // A stopped order has its own handling, which may make the return to the previous page
    // unnecessary. For other failures, a rejected dialog must not prevent that return.
    if (!(failure instanceof OrderStopped))
      await errorModalService.open(message || texts.defaultErrorMessage, 'OK').catch(() => {});
    else if (await handleOrderStopped(services, failure)) return;
  } finally {
    get(OrderChoices).endOrdering();
  }
  const previousState = legacyStorage.getItem<string>(PAYPAL_ERROR_REDIRECT_KEY) ?? 'main.checkout.payment';
  // Replaces the history entry, so that the browser's back button doesn't reopen the PayPal URL.
  void router.stateService.go(previousState, {}, { location: 'replace' });
}

async function place(
  services: Services,
  paypal: { payment_id: string | null; payer_id: string | null; return_url: string },
) {
  const { auth, cartService, get, legacyStorage } = services;
  const [checkout, payments] = [get(CheckoutService), get(DefaultPayments)];
  const { postCheckoutRoute, shown } = get(OrderChoices);
  const storePayment = (order?: Id) => {
    if (paypal.payment_id) legacyStorage.setItem(PAYPAL_PAYMENT_KEY, { id: paypal.payment_id, order });
  };
  get(OrderOverlay).open();
  await auth.getProfile();
  if (auth.intent.delivery() && !checkout.deliveryAddress)
    checkout.setDeliveryAddress((await checkout.getSelectedDeliveryAddress()) ?? null);
  // Runs before the payment is stored, so a failure here leaves the payment usable for another
  // try.
  if (shown) await verifyOrder(services, shown);
  const cart_id = cartService.getCartId() ?? '';
  const { gift_cards } = await get(CartPaymentStore).fetch(cart_id);
  // Stored before the request: if the page is reloaded while the response is pending, the payment
  // counts as sent and isn't used for a second order.
  storePayment();
  const params = { cart_id, payment_type: 'paypal', paypal, gift_cards } as const;
  const order = await payments.checkout({ ...params, ...getFulfillmentParams(services) }, { postCheckoutRoute });
  // Adds the order ID, with which a reopened URL leads straight to the confirmation.
  storePayment(order.id);
  await finishOrder(services, payments, order);
  return true;
}

/** The payment was already sent: shows its order. Resolves to `false` if there is none. */
async function showOrder({ get, legacyStorage, router }: Services, { order }: SentPayment) {
  if (order) {
    await router.stateService.go('main.checkout.confirmation', { orderId: order }, { location: 'replace' });
    return true;
  }
  // Without an order ID the outcome is unknown, so this looks for the order for a limited time.
  await withFallback(get(OrderSubmission).pollSentOrder(true), undefined, SEARCH_TIMEOUT);
  // Another current page means that the search has already led the shopper away, so nothing is
  // left to do.
  if (router.globals.current.name !== PAYPAL_STATE) return true;
  // The sent order is still on record without an answer. Throwing shows that message instead of
  // returning silently.
  if (legacyStorage.getItem(SENT_ORDER_KEY)) throw new ShopperError(orderTexts.orderUnanswered);
  return false;
}
