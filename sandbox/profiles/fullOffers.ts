import type { Profile } from './profile';

/** Coupons, offers and stamp cards with their own menu items, and promo codes on all pages that support them. */
export const fullOffers: Profile = {
  config: {
    disableCoupons: false,
    disableCouponUnclipping: false,
    disableCustomOffersPage: false,
    enableContinuityOffers: true,
    enableCustomOfferBadges: true,
    enablePromoCodes: { checkout: true, coupons: true, loyalty: true },
    // Clipping coupons requires a loyalty card.
    loyalty: { disableAddCard: false },
  },
};
