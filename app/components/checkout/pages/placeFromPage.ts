/*
 * Places the order from the checkout page and settles what has to come before it: the membership
 * that the shopper wants and the billing address of a card. `placeFromPage` hands the stored
 * payment to `performCheckout`, and `prepareOrder` runs the preceding steps and answers whether
 * the order may go on. `wantsMembership` is shared by both, so they agree on when a membership is
 * involved. Depending on `shouldCreateSubscriptionAtCheckout`, the membership is either bought
 * ahead of the order or left to a separate confirmation route afterwards.
 */
import type { Services } from '../../../shell/services';
import { Membership } from '../../membership/express/membership';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

/** Read by the places that offer the membership. */
const FIRST_ORDER = 'express.placements.firstOrder';

type ToldWhy = () => void;

/** What comes before the order. False when it can't be placed: the shopper has been told why, and `onTold` follows. */
export async function prepareOrder(services: Services, onTold: ToldWhy) {
  // The membership comes first, and the billing address is looked at only if that step succeeded.
  return (await beginMembership(services, onTold)) && settleBillingAddress(services);
}

/** Where the order isn't placed the shopper has been told why; `onTold` follows that. */
export async function placeFromPage(services: Services, onTold: ToldWhy) {
  const { cartService, config, express, get, legacyStorage } = services;
  const { payment } = get(CartPaymentStore);
  // Without a payment type there is no gateway to ask for, so nothing happens and `onTold` isn't
  // called.
  if (!payment?.payment_type) return;
  try {
    await get(CheckoutService).performCheckout(payment, get(PaymentGateway).getService(payment.payment_type), {
      cart_id: cartService.getCartId() ?? '',
      checkoutErrorCallback: onTold,
      ...(wantsMembership(services) &&
        !get(Membership).shouldCreateSubscriptionAtCheckout && {
          postCheckoutRoute: 'main.checkout.tlExpressOrderConfirmation',
        }),
    });
    // Reached only when the checkout has succeeded, because a failure jumps to the `catch`.
    if (config.tlExpress.enabled && express.isPlacementConfigEnabled('firstOrder'))
      legacyStorage.setItem(FIRST_ORDER, true);
  } catch {
    // The checkout has told him.
  }
}

/**
 * The opt-in alone isn't enough: a shopper whose status is no longer eligible doesn't get a second
 * membership.
 */
function wantsMembership({ config, express }: Services) {
  const isOffered = ['TRIAL_ELIGIBLE', 'MEMBERSHIP_ELIGIBLE'].includes(express.getMembershipStatus());
  return config.tlExpress.enabled && express.isTlExpressOptedIn && isOffered;
}

/** The membership counts for the order that it is bought with. */
async function beginMembership(services: Services, onTold: ToldWhy) {
  const { errorModalService, express, get, lang } = services;
  const membership = get(Membership);
  // True here means that nothing stands in the way of the order, not that a membership has begun.
  if (!wantsMembership(services) || !membership.shouldCreateSubscriptionAtCheckout) return true;
  const { ext_id = '', ext_payer_id = '' } = get(CartPaymentStore).payment?.auth_capture?.payment_instrument ?? {};
  try {
    const term = express.getMembershipStatus() === 'TRIAL_ELIGIBLE' ? 'trial' : 'year';
    // The plan is looked up first, by `trial` or `year`. A failed lookup ends in the same message
    // as a failed subscription.
    await membership.subscribe({ ext_id, ext_payer_id, subscription_plan_id: await membership.getPlanIds(term) });
    return true;
  } catch {
    const { name, subscriptionErrorMessage } = membership.settings;
    // `onTold` waits until the message is done, so that whatever the caller does next doesn't get
    // ahead of it.
    await errorModalService.tell(lang.template(subscriptionErrorMessage, { name }));
    onTold();
    return false;
  }
}

/** Where the bill goes, for cards. */
function settleBillingAddress({ auth, config, get }: Services) {
  const checkout = get(CheckoutService);
  const { payment } = get(CartPaymentStore);
  // Other payment types need no billing address, so they pass without a look at the profile.
  if (!config.enableBillingInformation || payment?.payment_type !== 'auth_capture') return true;
  if (auth.intent.delivery() && checkout.isBillingAddressSameAsDelivery) {
    const { address1, city, province, postal_code } = checkout.deliveryAddress ?? {};
    auth
      .updateProfile({ billing_address: { address1, city, province, postal_code } })
      .catch(() => checkout.setError(texts.defaultErrorMessage));
    return true;
  }
  // Otherwise the address saved in the profile has to be valid. If it is missing or incomplete,
  // the error is set on the checkout and the order stops.
  if (checkout.isBillingAddressValid(auth.user?.billing_address)) return true;
  checkout.setError(texts.invalidBillingAddress);
  return false;
}
