/*
 * Supplies UI-Router with the hooks that decide whether a checkout page may open and that report
 * the visit to analytics. A `redirectTo` that resolves to a state name sends the shopper there,
 * and undefined lets the transition go on. Guards are chained so that the cart is checked first
 * and a later guard runs only if the earlier one found nothing. `onEnter` comes after the
 * redirects, so a page that was redirected away from reports nothing.
 */
import type { Transition } from '@uirouter/react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { getResolved } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { OrderSubmission } from '../placing/orderSubmission';
import { CheckoutService } from './checkoutService';

/** Redirects to the cart if it is empty. */
async function redirectEmptyCart({ cartService, config }: Services, transition: Transition) {
  // Has to come before the items are read, so that the decision rests on the cart as it is once
  // `visit` has resolved.
  await getResolved(transition, 'visit');
  return config.oneCart.enabled || cartService.getItems().length ? undefined : 'main.checkout.cart';
}

/** Redirects to the address page if the address or timeslot is missing. */
async function redirectWithoutReservation({ addressList, auth, reservationService }: Services) {
  // A failed request doesn't reject the redirect. The check below then decides with what is
  // already known.
  await addressList.getAddresses().catch(() => {});
  if (!reservationService.reservation) await reservationService.fetch().catch(() => {});
  const isComplete = reservationService.reservation && !auth.isDeliveryContextInvalid();
  return isComplete ? undefined : 'main.checkout.reservation.address';
}

// Redirects and analytics of each page

export const checkoutPageEntry = (services: Services) => ({
  redirectTo: (transition: Transition) => redirectEmptyCart(services, transition),
  onEnter: () => {
    services.get(CheckoutAnalytics).enterCheckoutFlow();
    services.get(CheckoutAnalytics).enterCheckoutReview();
  },
  // The validation ends with the visit, so it can't carry over to the next one.
  onExit: () => services.get(CheckoutService).setCartValidated(false),
});

export const paymentEntry = (services: Services) => ({
  // With `oneCart` enabled neither check redirects, but `visit` is still awaited.
  redirectTo: async (transition: Transition) =>
    (await redirectEmptyCart(services, transition)) ??
    (services.config.oneCart.enabled ? undefined : redirectWithoutReservation(services)),
  onEnter: () => {
    trackCheckout(services, (checkout) => {
      checkout.enterCheckoutFlow();
      checkout.viewPaymentOptions({ payment: {} });
    });
  },
});

export const reservationEntry = (services: Services) => ({
  onEnter: () => trackCheckout(services, (checkout) => checkout.enterCheckoutFlow()),
});

export const addressEntry = (services: Services) => ({
  redirectTo: async (transition: Transition) =>
    (await redirectEmptyCart(services, transition)) ??
    (services.auth.shouldUseGigyaAddressEdit() ? 'main.checkout.reservation.confirmation' : undefined),
  onEnter: () =>
    trackCheckout(services, (checkout) => {
      checkout.enterCheckoutFlow();
      checkout.viewFulfillmentOptions();
    }),
});

export const reservationConfirmationEntry = (services: Services) => ({
  redirectTo: async (transition: Transition) => {
    const { addressList, auth } = services;
    const cart = await redirectEmptyCart(services, transition);
    if (cart) return cart;
    await addressList.getAddresses().catch(() => {});
    // An invalid delivery context alone is not enough: with Gigya address editing, `addressEntry`
    // would send the shopper straight back here.
    const isAddressMissing = auth.isDeliveryContextInvalid() && !auth.shouldUseGigyaAddressEdit();
    return isAddressMissing ? 'main.checkout.reservation.address' : undefined;
  },
  onEnter: () =>
    trackCheckout(services, (checkout) => {
      checkout.enterCheckoutFlow();
      checkout.confirmFulfillmentOptions();
    }),
});

export const confirmationEntry = (services: Services) => ({
  onEnter: () => {
    const { submittedCart } = services.get(OrderSubmission);
    services.get(CheckoutAnalytics).exitCheckoutFlow(submittedCart && { cart: submittedCart }, true);
  },
});
