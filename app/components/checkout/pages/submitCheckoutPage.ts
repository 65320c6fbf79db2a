import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { Membership } from '../../membership/express/membership';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from '../core/checkoutService';
import { OrderStopped } from '../placing/orderStopped';
import { fetchValidatedTotal } from '../placing/verifyOrder';
import { texts } from './texts';

/** Storage key, read by the placements of the membership. */
const FIRST_ORDER_KEY = 'express.placements.firstOrder';

/**
 * Places the order shown on the checkout page. If that fails, calls `onErrorShown` after the shopper has seen the
 * reason.
 */
export async function submitCheckoutPage(services: Services, onErrorShown: (failure: unknown) => void) {
  const { cartService, config, express, get, legacyStorage } = services;
  const checkout = get(CheckoutService);
  const { payment } = get(CartPaymentStore);
  if (!payment?.payment_type) return;
  if (checkout.isBillingAddressMissing) return checkout.setError(texts.invalidBillingAddress);
  // Without a card payment the membership is started after the order.
  const canStartMembership =
    payment.payment_type === 'auth_capture' && get(Membership).shouldCreateSubscriptionAtCheckout;
  const startsMembershipLater = wantsMembership(services) && !canStartMembership;
  try {
    await checkout.performCheckout(payment, get(PaymentGateway).getCartService(payment), {
      cart_id: cartService.getCartId() ?? '',
      checkoutErrorCallback: onErrorShown,
      ...(startsMembershipLater && { postCheckoutRoute: 'main.checkout.tlExpressOrderConfirmation' }),
      async prepare() {
        if (wantsMembership(services) && !startsMembershipLater) await startMembership(services);
        copyDeliveryToBillingAddress(services);
      },
    });
    // The opt-in is only valid for this order.
    express.isTlExpressOptedIn = false;
    if (config.tlExpress.enabled && express.isPlacementConfigEnabled('firstOrder'))
      legacyStorage.setItem(FIRST_ORDER_KEY, true);
  } catch {
    // The shopper has already seen the reason.
  }
}

/** The shopper may have opted in for a delivery and then changed to a shopping mode without the offer. */
function wantsMembership({ express }: Services) {
  const isOffered = (['checkout', 'timeslot'] as const).some((place) => express.isPlacementConfigEnabled(place));
  return express.isTlExpressOptedIn && isOffered && express.getMembershipStatus().endsWith('_ELIGIBLE');
}

/** Starts before the order is placed, so that its benefits apply to the order. */
async function startMembership(services: Services) {
  const { express, get, lang } = services;
  const membership = get(Membership);
  const { ext_id = '', ext_payer_id = '' } = get(CartPaymentStore).payment?.auth_capture?.payment_instrument ?? {};
  try {
    const term = express.getMembershipStatus() === 'TRIAL_ELIGIBLE' ? 'trial' : 'year';
    await membership.subscribe({ ext_id, ext_payer_id, subscription_plan_id: await membership.getPlanIds(term) });
  } catch (cause) {
    const { name, subscriptionErrorMessage } = membership.settings;
    throw new OrderStopped(lang.templateAsString(subscriptionErrorMessage, { name }), undefined, { cause });
  }
  get(OrderChoices).update({ hasJoined: true });
  // The membership may have removed a fee: gift cards must not pay it.
  await fetchValidatedTotal(services);
}

// Billing address for cards

function copyDeliveryToBillingAddress(services: Services) {
  const checkout = services.get(CheckoutService);
  const isSameAsDelivery = services.auth.intent.delivery() && checkout.isBillingAddressSameAsDelivery;
  if (!checkout.requiresBillingAddress || !isSameAsDelivery) return;
  const { address1, city, province, postal_code } = checkout.deliveryAddress ?? {};
  services.auth
    .updateProfile({ billing_address: { address1, city, province, postal_code } })
    .catch(() => checkout.setError(texts.defaultErrorMessage));
}
