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
import { OrderChoices } from './orderChoices';
import { OrderOverlay } from './orderOverlay';
import { OrderStopped } from './orderSnapshot';
import { OrderSubmission } from './orderSubmission';
import { texts } from './texts';
import { verifyOrder } from './verifyOrder';

export interface PlaceOrderOptions {
  cart_id: Id;
  /** Called after the shopper has seen why the order was not placed. */
  checkoutErrorCallback?: (failure: unknown) => void;
  /** Opens instead of the confirmation page. */
  postCheckoutRoute?: string;
  /** Runs after the order has been verified and before it is paid, for example to start a membership. */
  prepare?: () => Promise<unknown>;
}

/** Places the order through the payment gateway. Rejects with the reason if that fails. */
export async function placeOrder(
  services: Services,
  record: CartPayment,
  gateway: PaymentGatewayService,
  { cart_id, checkoutErrorCallback, postCheckoutRoute, prepare }: PlaceOrderOptions,
): Promise<Order> {
  const { cartService, get } = services;
  const [checkout, overlay, payments] = [get(CheckoutService), get(OrderOverlay), get(CartPaymentStore)];
  const { shown } = get(OrderChoices);
  let isPaymentStored = false;

  async function pay() {
    await prepare?.();
    const giftCards = payments.payment?.gift_cards ?? record.gift_cards;
    const gift_cards = giftCards && getGiftCardPayments(giftCards, cartService.getCartFinalTotal());
    const payment: CartPayment = {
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
    const params = { ...payment, ...getFulfillmentParams(services), ...(postCheckoutRoute && { postCheckoutRoute }) };
    return gateway.checkout(params, { response, postCheckoutRoute });
  }

  try {
    // `verifyPayment` may need input on the page, so the overlay opens after it.
    if (!gateway.verifyPayment) overlay.open();
    // The last changes have to be in the order.
    if (cartService.currentEnterpriseService?.hasUnsentChanges && !(await cartService.sync()))
      throw new ShopperError(texts.orderUnanswered);
    await payments.waitForGiftCards().catch((cause) => {
      throw new OrderStopped('', undefined, { cause });
    });
    const isOrderable = !shown || (await verifyOrder(services, shown));
    // If the cart is already ordered, `DefaultPayments` only looks the order up. Nothing is paid.
    const order = await (isOrderable
      ? pay()
      : get(DefaultPayments).checkout({ ...record, cart_id }, { postCheckoutRoute }));
    await finishOrder(services, gateway, order);
    return order;
  } catch (failure) {
    overlay.close();
    checkout.logCheckoutErrorAnalytics(failure);
    const handling = gateway.customErrorHandler?.(failure) ?? handleOrderFailure(services, failure, isPaymentStored);
    void handling
      .then(
        () => gateway.onAfterCheckoutError?.(),
        () => {},
      )
      .finally(() => checkoutErrorCallback?.(failure));
    throw failure;
  }
}

/** Contact, address and age data of the order. */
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

/** Clears the checkout. Never rejects, because the order is placed. */
export async function finishOrder(services: Services, gateway: PaymentGatewayService, order: Order) {
  const { cartService, errorReporting, get, legacyStorage, promoCodeService } = services;
  get(OrderOverlay).close();
  try {
    // Makes other tabs re-fetch the cart, whose items are ordered.
    legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
    get(AlcoholValidation).clearDateOfBirth();
    promoCodeService.clearSuccessMessage();
    get(CheckoutService).handleOrderPlaced(order);
    gateway.checkoutComplete?.();
    const submission = get(OrderSubmission);
    const { submittedCart } = submission;
    get(CheckoutAnalytics).orderComplete({ order, ...(submittedCart && { cart: submittedCart }) });
    submission.submittedCart = undefined;
    await cartService.resetToPreModCart();
    await cartService.resetToPreModContext();
  } catch (failure) {
    errorReporting.captureException(failure);
  }
}

/** Shows the message unless the shopper has already seen the reason. Resolves to whether a redirect follows. */
export async function handleOrderStopped({ errorInspector, errorModalService }: Services, stop: OrderStopped) {
  const isShown = !stop.message || errorInspector.hasShown(stop.cause);
  if (!isShown) await errorModalService.open(stop.message, texts.ok).catch(() => {});
  return Boolean(stop.onDismissed());
}

/** Shows why the order was not placed. Rejects if the shopper only closes the dialog. */
async function handleOrderFailure(services: Services, failure: unknown, isPaymentStored: boolean) {
  const { errorInspector, errorModalService, get, registrationService } = services;
  if (failure instanceof OrderStopped) return void (await handleOrderStopped(services, failure));
  const apiError = readApiError(failure);
  if (isSessionExpired(apiError)) return;
  if (apiError.error === API_ERROR_CODES.ALCOHOL_FULFILLMENT_ERROR)
    await get(AlcoholValidation).openError({ reason: apiError.message }).closed;
  else if (requiresLogin(apiError)) {
    await errorModalService.open(texts.expiredTokenErrorMessage, texts.acknowledge);
    registrationService.promptLoginHere().catch(() => {});
  } else if (isPaymentStored) await errorModalService.open(apiError.message || texts.defaultErrorMessage, texts.ok);
  else if (failure instanceof ApiFailure) errorInspector.showError(failure);
}
