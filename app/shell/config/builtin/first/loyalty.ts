/** The loyalty card, rewards, offers and coupons. */
export const firstLoyaltyConfig = {
  hasLoyalty: true,
  hasLoyaltyPoints: false,
  loyalty: {
    disableAddCard: true,
    enableLoyaltyNumberEditing: false,
    enableLoyaltyOptIn: { cartPage: false, loyaltyPage: false, sideCart: false },
    enableLoyaltyOptInOnLoyaltyPage: false,
    enableLoyaltyOptInPlacements: true,
    hideCardTitle: true,
    showLoyaltyRedeemMessage: false,
    loyaltyOptInUrl: '',
  },
  customerLoyaltyOverride: false,
  disableLoyaltyLinks: false,
  disableLoyaltyWhenAccountless: false,
  disableLoyaltyWhenEmployeeIdless: false,
  enableLoyaltyOnboarding: false,
  loyaltyOnboarding: { form: { bannerImageUrl: '' } },
  rewards: {
    details: { gatherandgain: { state: 'main.account.loyalty' } } as Record<string, { state: string }>,
    visible: ['gatherandgain'],
  },

  disableCoupons: true,
  disableCustomOffersPage: true,
  offersAndCoupons: {
    queries: { coupons: { type: 'coupon' }, offers: { type: 'offer' } } as Record<
      'coupons' | 'offers',
      Record<string, string>
    >,
    showCouponsTogether: false,
    showOffersBreadcrumbs: true,
  },
};
