import type { OnboardingSettings } from '../../../components/loyalty/onboarding/settings';

/** The loyalty card, rewards, offers and coupons. */
export const loyaltyConfig = {
  hasLoyalty: true,
  /** The card has points. Otherwise its balance is an amount of money. */
  hasLoyaltyPoints: false,
  loyalty: {
    disableAddCard: true,
    enableLoyaltyNumberEditing: false,
    enableLoyaltyOptIn: { cartPage: false, loyaltyPage: false, sideCart: false },
    enableLoyaltyOptInPlacements: true,
    hideCardTitle: true,
    showLoyaltyRedeemMessage: false,
    // Not read:
    enableLoyaltyOptInOnLoyaltyPage: false,
    loyaltyOptInUrl: '',
  },
  customerLoyaltyOverride: false,
  disableLoyaltyLinks: false,
  /** Hides the links from shoppers without a card; the next setting from those without an employee number. */
  disableLoyaltyWhenAccountless: false,
  disableLoyaltyWhenEmployeeIdless: false,
  /** Signs new shoppers up in steps, with their loyalty card, instead of with the plain form. */
  enableLoyaltyOnboarding: false,
  loyaltyOnboarding: {
    form: {
      bannerImageUrl: '',
      /** Markup below the sign-up button. */
      termsAndConditions: '',
    },
  } as OnboardingSettings,
  rewards: {
    details: { gatherandgain: { state: 'main.account.loyalty' } } as Record<string, { state: string }>,
    visible: ['gatherandgain'],
  },

  /** Hides the links to the coupons; the next setting those to the other offers. */
  disableCoupons: true,
  disableCustomOffersPage: true,
  offersAndCoupons: {
    queries: { coupons: { type: 'coupon' }, offers: { type: 'offer' } } as Record<
      'coupons' | 'offers',
      Record<string, string>
    >,
    showCouponsTogether: false,
    /** Not read. */
    showOffersBreadcrumbs: true,
  },

  /** Points are redeemed in fixed amounts. */
  hasLoyaltyIncrement: false,
  hasMultipleLoyaltyCards: false,
  /** The card number is optional at sign-up, because the server can assign one. */
  hasKovraIssuedLoyaltyIds: true,
  loyaltyCardPattern: '^\\d{12}?$',
  loyaltyCardMaxLength: null as number | null,
  /** Money value of one point. */
  loyaltyPointsMultiplier: 0.01,
  loyaltyPreferRedeemPoints: false,
  loyaltyTransactionFields: [
    { label: 'Date', name: 'transaction_time', type: 'date' },
    { label: 'Location', name: 'location' },
  ] as { label: string; name: string; type?: string }[],
  loyaltyBarcode: {
    formatting: { prepend: { prefix: '', visible: false }, wrapWithAsterisks: false },
    jsBarcodeOptions: { displayValue: false, flat: true, format: 'UPC' },
    showBarcode: true,
    showLabel: true,
  },
  /** Generates the barcode of the card. Otherwise the server sends its image. */
  useLoyaltyBarcodeComponent: true,
  printableLoyaltyCard: true,
  loyaltyVanityUrl: '',
  /** The page of the loyalty program has no card, only offers. */
  disableLoyaltyCard: false,
  disableLoyaltyOnRegistrationPage: true,
  disableLoyaltyTransactionHistory: true,
  showAssignCardButton: false,
  disableCouponUnclipping: true,
  openOfferAfterCouponClip: false,
  disableAddToWallet: true,
  /** Icons by what the discount applies to. */
  offerIcons: {
    brands: 'amount',
    cart: 'cart',
    discount: 'amount',
    fee_discount: 'fee',
    points: 'amount',
    products: 'amount',
  } as Record<string, string>,
  offerDateFormat: 'DD/MM/YY',
  maxNumberOfCollectionItemsPerModal: 200,
  enableContinuityOffers: false,
  continuityOffers: {
    noOffers: 'No offers were found',
    numberOfOffersToShow: 10,
    progressDisclaimer: 'Progress will update up to 48 hours after purchase.',
    qualifyingProducts: 'Qualifying Products',
    rewardComplete: 'Reward Complete!',
    startOffer: 'Start',
    title: 'Fresh Rewards',
    viewReward: 'View Offer',
  },
};
