/*
 * Builds the list of checkout pages from a table of name suffixes and urls, with the parent entry
 * placed first.
 */
import type { PageAddress } from '../../shell/later';
import type { Services } from '../../shell/services';

/** The steps of the checkout. Where the maker hosts it, every address leads there. */
export function checkoutAddresses({ configConstants }: Services): PageAddress[] {
  // Keys are appended to `main.checkout.`, so `cartV2` becomes `main.checkout.cartV2`. Navigation
  // uses these full names, so renaming a key breaks its callers.
  const steps = {
    cart: '/cart',
    cartV2: '/v2/cart',
    manualUpsell: '/get-more',
    reservation: '/reservation',
    'reservation.address': '/address',
    'reservation.confirmation': '/confirmation',
    payment: '/payment',
    confirmation: '/confirmation/:orderId',
    customUpsell: `/v2/${configConstants.newCheckoutFlow.upsellPage.routeName}`,
    checkoutPage: '/v2/review',
    tlExpressOrderConfirmation: '/order/:orderId/subscription',
  };
  return [
    { name: 'main.checkout', url: '/checkout', params: { cart_type: null } },
    ...Object.entries(steps).map(([name, url]) => ({ name: `main.checkout.${name}`, url })),
  ];
}
