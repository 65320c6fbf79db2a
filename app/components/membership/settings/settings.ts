import { ad } from './ad';
import { cancellation } from './cancellation';
import { placements } from './placements';
import { plans } from './plans';

const termsAndConditions = {
  url: 'https://www.trellisco.example/express-terms',
  label: 'Terms and Conditions',
  altLabel: 'Terms of Service',
  trialText:
    'By starting your ${trialDays}-day trial, you agree to the ${express} ${termsAndConditions}. After your ${trialDays} day trial, you authorize a recurring annual charge of $${yearlyPrice}/year with any active credit card on file. Cancel any time in your Trellisco account. With ${express}, the delivery fee will not be charged on orders over $${minOrderAmount} per retailer; delivery subject to availability. Fees, taxes, and/or tips may still apply.',
  membershipText:
    'By joining ${express}, you agree to the ${express} ${termsAndConditions} and you authorize a recurring annual charge of $${yearlyPrice}/year with any active credit card on file. You can cancel any time under your account settings. With ${express}, delivery fee will not be charged on orders over $${minOrderAmount} per retailer; delivery subject to availability. Fees, taxes, and/or tips may still apply.',
};

/** Default settings and texts of the membership. Lazy-loaded with its components, overridden by `config.tlExpress`. */
export const membershipSettings = {
  shortName: 'Express',
  /** Minimum for free delivery. */
  minimumOrderAmount: 35,
  averageSavingsAmount: 7,
  /** Plan preselected for shoppers who can't get a trial. */
  defaultTermLengthToPurchase: 'year' as 'year' | 'month' | '',
  /** Asks for the card in a dialog instead of on the page. */
  enableModalSignupFlow: true,
  enablePlanPurchaseSelection: false,
  showExpressRedeemByGiftcard: false,
  showExpressRenewByGiftcard: false,
  membershipUpdate: 'Membership update',
  poweredByText: 'Powered by',
  subscriptionErrorMessage: 'It was not possible to create your ${name} subscription. Try again later.',
  promotionTermsUrl: 'https://www.trellisco.example/promotion-terms',
  colors: { light: '#fff4d6', dark: '#9a4a00', extraDark: '#6b3300' },
  footer: { image: 'images/tl-express/trellisco-express-banner.jpg' },
  modalSignupFlow: {
    goldfruitsImage: 'images/tl-express/express-goldfruits.svg',
    successImage: 'images/tl-express/express-success-state.svg',
  },
  ad,
  cancellation,
  placements,
  plans,
  termsAndConditions,

  // Not used by this shop: changing the following settings has no effect.
  giftCardOnlyRegistration: false,
  showExpressAccountLink: false,
  subscriptionSuccess: {},
};

export type MembershipSettings = typeof membershipSettings;
