import type { MembershipSettings } from '../../../components/membership/settings/settings';
import type { DeepPartial } from './types';

/** Intents that show a membership placement. */
const nowhere = { delivery: { enabled: false }, pickup: { enabled: false }, instore: { enabled: false } };

/**
 * Settings of the Trellisco membership that the whole shop uses. Settings of its own pages are in their chunk and can
 * be overridden here.
 */
const tlExpress = {
  enabled: false,
  name: 'Trellisco Express',
  trialDays: 14,
  enableRetailerTheme: false,
  menuIcon: 'images/tl-express/trellisco-logo-30px.png',
  mainPage: { urlName: 'trellisco-express' },
  profilePage: { urlName: 'trellisco-express', showNewProfilePage: true },
  /** Design tokens of Trellisco. */
  theme: {} as Record<string, unknown>,
  placements: {
    checkout: nowhere,
    firstLogin: nowhere,
    firstOrder: nowhere,
    popover: nowhere,
    postCheckout: nowhere,
    profile: nowhere,
    sidecart: nowhere,
    /** For all intents. */
    signin: { enabled: false },
    stickyHeader: nowhere,
    timeslot: nowhere,
    userDropdown: { ...nowhere, icon: 'images/tl-express/trellisco-logo-30px.png' },
  },
};

/** Trellisco membership and accounts, and the retailer's own subscriptions. */
export const membershipConfig = {
  /** Offers to link the shopper's Trellisco account at login. The popups below list when. */
  tlImportAccount: false,
  /** Pages that sell the retailer's subscriptions. */
  subscriptions: {
    enabled: false,
    cartCheckout: { enabled: true, subscribedIcon: 'images/offer-check.svg' },
    footer: { imageUrl: 'images/subscription-checkout-banner.jpg' },
    isDedicatedFlowEnabled: true,
    isGiftingEnabled: true,
    isProfilePageEnabled: true,
    isPurchasingEnabled: true,
    /** Gift subscriptions: the giver selects the delivery date. */
    showDateSelection: false,
    marketing: {
      valuePropositions: [
        { icon: 'images/subscription-checkout-value-prop1.svg' },
        { icon: 'images/subscription-checkout-value-prop2.svg' },
        { icon: 'images/subscription-checkout-value-prop3.svg' },
      ],
    },
  },

  tlExpress: tlExpress as typeof tlExpress & DeepPartial<MembershipSettings>,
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
  /** Offers subscriptions in the cart and beside the pickup fee. For their pages see `subscriptions`. */
  hasSubscriptions: false,
};
