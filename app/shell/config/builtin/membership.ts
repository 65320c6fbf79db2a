import type { MembershipSettings } from '../../../components/membership/settings/settings';
import type { PartOf } from './types';

/** The intents in which a placement of the membership shows. */
const nowhere = { delivery: { enabled: false }, pickup: { enabled: false }, instore: { enabled: false } };

/**
 * The maker's paid membership, as far as the whole shop asks for it. What its own screens need comes with them; a
 * configuration may give that here too.
 */
const tlExpress = {
  enabled: false,
  name: 'Trellisco Express',
  trialDays: 14,
  enableRetailerTheme: false,
  menuIcon: 'images/tl-express/trellisco-logo-30px.png',
  mainPage: { urlName: 'trellisco-express' },
  profilePage: { urlName: 'trellisco-express', showNewProfilePage: true },
  /** Design tokens of the maker's own look. */
  theme: {} as Record<string, unknown>,
  placements: {
    checkout: nowhere,
    firstLogin: nowhere,
    firstOrder: nowhere,
    popover: nowhere,
    postCheckout: nowhere,
    profile: nowhere,
    sidecart: nowhere,
    /** The same for every intent. */
    signin: { enabled: false },
    stickyHeader: nowhere,
    timeslot: nowhere,
    userDropdown: { ...nowhere, icon: 'images/tl-express/trellisco-logo-30px.png' },
  },
};

/** The maker's paid membership and accounts, and the retailer's own subscriptions. */
export const membershipConfig = {
  tlImportAccount: false,
  subscriptions: {
    enabled: false,
    cartCheckout: { enabled: true, subscribedIcon: 'images/offer-check.svg' },
    footer: { imageUrl: 'images/subscription-checkout-banner.jpg' },
    isDedicatedFlowEnabled: true,
    isGiftingEnabled: true,
    isProfilePageEnabled: true,
    isPurchasingEnabled: true,
    /** Whoever gives a subscription chooses the day on which it arrives. */
    showDateSelection: false,
    marketing: {
      valuePropositions: [
        { icon: 'images/subscription-checkout-value-prop1.svg' },
        { icon: 'images/subscription-checkout-value-prop2.svg' },
        { icon: 'images/subscription-checkout-value-prop3.svg' },
      ],
    },
  },

  tlExpress: tlExpress as typeof tlExpress & PartOf<MembershipSettings>,
  tlImportAccountModalEnablePopup: {
    loyaltyOnboarding: true,
    mainLoginState: true,
    onRegistration: true,
    passwordChange: false,
    productUserReview: false,
    promptLogin: false,
    recipeUserReview: false,
    registrationDropdown: true,
    saveRecipe: false,
    tagLogin: true,
    unregisteredRouteChange: true,
    viewOrderHistory: false,
  },
  tlImportAccountModalBannedPopupRoutes: [] as string[],
  hasSubscriptions: false,
};
