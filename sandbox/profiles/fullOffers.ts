import type { Profile } from './profile';

/** Coupons, offers and cards of stamps with menus of their own, and codes wherever there are offers. */
export const fullOffers: Profile = {
  config: {
    disableCoupons: false,
    disableCouponUnclipping: false,
    disableCustomOffersPage: false,
    enableContinuityOffers: true,
    enableCustomOfferBadges: true,
    enablePromoCodes: { checkout: true, coupons: true, loyalty: true },
    // Coupons are kept on a card.
    loyalty: { disableAddCard: false },
  },
};
