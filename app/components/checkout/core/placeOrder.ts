import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { API_ERROR_CODES, ApiFailure, readApiError, ShopperError } from '../../../platform/http/apiFailure';
import { isSessionExpired, requiresLogin } from '../../../platform/session/sessionEnd';
import type { Id } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { CartPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { getBirthday } from '../../account/orders/edit/birthday';
import { CART_CHANGED_KEY } from '../../cart/core/cartSync';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { DefaultPayments } from '../../payment/core/defaultPayments';
import type { OrderParams, PaymentGatewayService } from '../../payment/core/paymentGateway';
import { getGiftCardPayments } from '../../payment/giftCards/giftCards';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from './checkoutService';
import { verifyOrder } from './verifyOrder';
import { OrderChoices } from './orderChoices';
import { OrderOverlay } from './orderOverlay';
import { OrderSubmission } from './orderSubmission';
import { OrderStopped } from './orderSnapshot';
import { texts } from './texts';

export interface PlaceOrderOptions {
  cart_id: Id;
  /** Called once the shopper has been told why there is no order. */
  checkoutErrorCallback?: () => void;
  /** The page that follows in place of the confirmation. */
  postCheckoutRoute?: string;
  /** What is bought or stored before the order, once it is certain what will be ordered. */
  prepare?: () => Promise<unknown>;
}

/** Has the gateway place the order; rejects with what was in the way. */
export async function placeOrder(
  services: Services,
  record: CartPayment,
  gateway: PaymentGatewayService,
  { cart_id, checkoutErrorCallback, postCheckoutRoute, prepare }: PlaceOrderOptions,
): Promise<Order> {
  const { cartService, get } = services;
  const [checkout, cover, payments] = [get(CheckoutService), get(OrderOverlay), get(CartPaymentStore)];
  const { shown } = get(OrderChoices);
  let isPaymentStored = false;

  async function pay() {
    await prepare?.();
    const chosen = payments.payment?.gift_cards ?? record.gift_cards;
    const gift_cards = chosen && getGiftCardPayments(chosen, cartService.getCartFinalTotal());
    const payment: CartPayment = {
      ...record,
      cart_id,
      ...(gift_cards && { gift_cards: gift_cards.filter(({ amount }) => Number(amount) > 0) }),
      ...(await gateway.verifyPayment?.()),
    };
    cover.open();
    const paidWith = payment[payment.payment_type as 'auth_capture'];
    checkout.setLastUsedPaymentInstrument(paidWith?.payment_instrument);
    const response = await payments.save(payment);
    isPaymentStored = true;
    const params = { ...payment, ...getFulfillmentParams(services), ...(postCheckoutRoute && { postCheckoutRoute }) };
    return gateway.checkout(params, { response, postCheckoutRoute });
  }

  try {
    // The company may ask him for something on the page.
    if (!gateway.verifyPayment) cover.open();
    // What the shopper has changed last belongs to the order.
    if (cartService.currentEnterpriseService?.hasUnsentChanges && !(await cartService.sync()))
      throw new ShopperError(texts.orderUnanswered);
    await payments.waitForGiftCards().catch((cause) => {
      throw new OrderStopped('', undefined, { cause });
    });
    const isThere = !shown || (await verifyOrder(services, shown));
    // What was ordered already is only looked for: there is nothing left to pay.
    const order = await (isThere
      ? pay()
      : get(DefaultPayments).checkout({ ...record, cart_id }, { postCheckoutRoute }));
    await finishOrder(services, gateway, order);
    return order;
  } catch (failure) {
    cover.close();
    checkout.logCheckoutErrorAnalytics(failure);
    const answer = gateway.customErrorHandler?.(failure) ?? handleOrderFailure(services, failure, isPaymentStored);
    void answer
      .then(
        () => gateway.onAfterCheckoutError?.(),
        () => {},
      )
      .finally(() => checkoutErrorCallback?.());
    throw failure;
  }
}

/** To whom the order goes, and where. */
export function getFulfillmentParams(services: Services): Partial<OrderParams> {
  const { auth, config, get } = services;
  const { contactInfo: contact_info, deliveryAddress, leaveUnattended: leave_unattended } = get(CheckoutService);
  return {
    ...(config.alcoholCompliance.enabled && { user_birthday: getBirthday(services) || null }),
    ...(auth.intent.delivery() && { delivery_address: { ...deliveryAddress } }),
    ...(Object.values(contact_info).every((value) => value != null) && { contact_info }),
    ...(leave_unattended !== undefined && { leave_unattended }),
  };
}

/** The order is placed: nothing that goes wrong now makes it undone. */
export async function finishOrder(services: Services, gateway: PaymentGatewayService, order: Order) {
  const { cartService, errorReporting, get, legacyStorage, promoCodeService } = services;
  get(OrderOverlay).close();
  try {
    // The shopper's other tabs don't show as his cart what he has ordered.
    legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
    get(AlcoholValidation).clearDateOfBirth();
    promoCodeService.clearSuccessMessage();
    get(CheckoutService).handleOrderPlaced(order);
    gateway.checkoutComplete?.();
    const placing = get(OrderSubmission);
    const { submittedCart } = placing;
    get(CheckoutAnalytics).orderComplete({ order, ...(submittedCart && { cart: submittedCart }) });
    placing.submittedCart = undefined;
    await cartService.resetToPreModCart();
    await cartService.resetToPreModContext();
  } catch (failure) {
    errorReporting.captureException(failure);
  }
}

/** Whoever knows why reads it no second time. Answers whether he is led somewhere. */
export async function handleOrderStopped({ errorInspector, errorModalService }: Services, stop: OrderStopped) {
  const isTold = !stop.message || errorInspector.hasShown(stop.cause);
  if (!isTold) await errorModalService.open(stop.message, texts.ok).catch(() => {});
  return Boolean(stop.onDismissed());
}

/** Tells the shopper why there is no order, and leads him on. Rejects when he has only closed the window. */
async function handleOrderFailure(services: Services, failure: unknown, isPaymentStored: boolean) {
  const { errorInspector, errorModalService, get, registrationService } = services;
  if (failure instanceof OrderStopped) return void (await handleOrderStopped(services, failure));
  const refusal = readApiError(failure);
  if (isSessionExpired(refusal)) return;
  if (refusal.error === API_ERROR_CODES.ALCOHOL_FULFILLMENT_ERROR)
    await get(AlcoholValidation).openError({ reason: refusal.message }).closed;
  else if (requiresLogin(refusal)) {
    await errorModalService.open(texts.expiredTokenErrorMessage, texts.acknowledge);
    registrationService.promptLoginHere().catch(() => {});
  } else if (isPaymentStored) await errorModalService.open(refusal.message || texts.defaultErrorMessage, texts.ok);
  else if (failure instanceof ApiFailure) errorInspector.showError(failure);
}
