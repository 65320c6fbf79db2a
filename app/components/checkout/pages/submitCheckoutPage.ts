import type { Services } from '../../../shell/services';
import { Membership } from '../../membership/express/membership';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from '../core/checkoutService';
import { fetchValidatedTotal } from '../core/verifyOrder';
import { OrderChoices } from '../core/orderChoices';
import { OrderStopped } from '../core/orderSnapshot';
import { texts } from './texts';

/** Read by the places that offer the membership. */
const FIRST_ORDER_KEY = 'express.placements.firstOrder';

/** Places the order that the page shows. Where that isn't placed, the shopper is told why; `onTold` follows that. */
export async function submitCheckoutPage(services: Services, onTold: () => void) {
  const { cartService, config, express, get, legacyStorage } = services;
  const checkout = get(CheckoutService);
  const { payment } = get(CartPaymentStore);
  if (!payment?.payment_type) return;
  if (checkout.isBillingAddressMissing) return checkout.setError(texts.invalidBillingAddress);
  // Who doesn't pay with a card is asked for one after the order.
  const canJoinNow = payment.payment_type === 'auth_capture' && get(Membership).shouldCreateSubscriptionAtCheckout;
  const joinsLater = wantsMembership(services) && !canJoinNow;
  try {
    await checkout.performCheckout(payment, get(PaymentGateway).getService(payment.payment_type), {
      cart_id: cartService.getCartId() ?? '',
      checkoutErrorCallback: onTold,
      ...(joinsLater && { postCheckoutRoute: 'main.checkout.tlExpressOrderConfirmation' }),
      async prepare() {
        if (wantsMembership(services) && !joinsLater) await startMembership(services);
        copyDeliveryToBillingAddress(services);
      },
    });
    // It was wanted with this order.
    express.isTlExpressOptedIn = false;
    if (config.tlExpress.enabled && express.isPlacementConfigEnabled('firstOrder'))
      legacyStorage.setItem(FIRST_ORDER_KEY, true);
  } catch {
    // The checkout has told him.
  }
}

/** Who has asked for it with a delivery may order in another way since, for which nothing offers it. */
function wantsMembership({ express }: Services) {
  const isOffered = (['checkout', 'timeslot'] as const).some((place) => express.isPlacementConfigEnabled(place));
  return express.isTlExpressOptedIn && isOffered && express.getMembershipStatus().endsWith('_ELIGIBLE');
}

/** The membership counts for the order that it is bought with. */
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
  // Gift cards pay no fee that has just become free.
  await fetchValidatedTotal(services);
}

// Where the bill goes, for cards.

function copyDeliveryToBillingAddress(services: Services) {
  const checkout = services.get(CheckoutService);
  const isSameAsDelivery = services.auth.intent.delivery() && checkout.isBillingAddressSameAsDelivery;
  if (!checkout.requiresBillingAddress || !isSameAsDelivery) return;
  const { address1, city, province, postal_code } = checkout.deliveryAddress ?? {};
  services.auth
    .updateProfile({ billing_address: { address1, city, province, postal_code } })
    .catch(() => checkout.setError(texts.defaultErrorMessage));
}
