import { readApiError } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { SENT_ORDER } from '../../checkout/core/followSentOrder';
import { OrderPlacing } from '../../checkout/core/orderPlacing';
import { texts as orderTexts } from '../../checkout/core/texts';
import { DefaultPayments } from '../core/defaultPayments';
import { PAYPAL_ERROR_REDIRECT, PAYPAL_STATE, PayPalPayment } from './payPalPayment';
import { texts } from './texts';

/** The payment that an order was sent with last, and the order once it is known. */
const PAYPAL_PAYMENT = 'paypalPayment';

/** Milliseconds in which an order that was sent before is looked for. */
const PATIENCE = 6000;

interface SentPayment {
  id: string;
  order?: Id;
}

/** PayPal has sent the shopper back. A payment pays one order, however often its address is opened. */
export async function placePayPalOrder(services: Services) {
  const { errorModalService, legacyStorage, router } = services;
  const { href } = window.location;
  const payment = {
    payment_id: /paymentId=([\w-]+)/.exec(href)?.[1] ?? null,
    payer_id: /PayerID=(\w+)/.exec(href)?.[1] ?? null,
    return_url: href,
  };
  const sent = legacyStorage.getItem<SentPayment>(PAYPAL_PAYMENT);
  const isSent = payment.payment_id !== null && payment.payment_id === sent?.id;
  try {
    if (isSent ? await showOrder(services, sent) : await place(services, payment)) return;
  } catch (failure) {
    await errorModalService.open(readApiError(failure).message || texts.defaultErrorMessage, 'OK').catch(() => {});
  }
  const back = legacyStorage.getItem<string>(PAYPAL_ERROR_REDIRECT) ?? 'main.checkout.payment';
  void router.stateService.go(back, {}, { location: 'replace' });
}

async function place(
  { auth, cartService, get, legacyStorage }: Services,
  paypal: { payment_id: string | null; payer_id: string | null; return_url: string },
) {
  const remember = (order?: Id) => {
    if (paypal.payment_id) legacyStorage.setItem(PAYPAL_PAYMENT, { id: paypal.payment_id, order });
  };
  remember();
  const { id } = await get(DefaultPayments).checkout({
    cart_id: cartService.getCartId() ?? '',
    ...get(PayPalPayment).takeKeptOrder(),
    payment_type: 'paypal',
    paypal,
    ...(auth.intent.delivery() && { delivery_address: await get(CheckoutService).getSelectedDeliveryAddress() }),
  });
  remember(id);
  return true;
}

/** The payment was sent with an order before: what has become of that one? */
async function showOrder({ get, legacyStorage, router }: Services, { order }: SentPayment) {
  if (order) {
    await router.stateService.go('main.checkout.confirmation', { orderId: order }, { location: 'replace' });
    return true;
  }
  await Promise.race([get(OrderPlacing).watch(true), new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
  if (router.globals.current.name !== PAYPAL_STATE) return true;
  if (legacyStorage.getItem(SENT_ORDER)) throw new Error(orderTexts.orderUnanswered);
  return false;
}
