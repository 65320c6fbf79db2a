/*
 * Builds three profiles by spreading shared fragments into configuration literals: two start from
 * the in-app checkout settings, and two take the login fragment below. The spreads are shallow, so
 * a later auth key in such a literal would replace the fragment's whole auth object. They also
 * need inAppCheckout.config to stay a plain object, because spreading a function would add no
 * settings.
 */
import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

/**
 * Differs from the ownLogin profile of login.ts, which turns reCAPTCHA on. Both accountLinks and
 * welcome refer to these same nested objects, so a change here reaches the two of them.
 */
const ownLogin = { auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };

/** The retailer sells subscriptions: for the shopper, as a gift, and as a product in an order. */
export const subscriptions: Profile = {
  optionalComponents: ['Vantiv'],
  config: {
    ...inAppCheckout.config,
    hasSubscriptions: true,
    subscriptions: { enabled: true, showDateSelection: true },
  },
};

/** Trellisco accounts are imported, and deliveries require a linked account. */
export const accountLinks: Profile = {
  config: { ...inAppCheckout.config, ...ownLogin, tlImportAccount: true, trellisco: { enableAccountLinking: true } },
};

/** Loyalty onboarding for new guests. */
export const welcome: Profile = {
  config: {
    ...ownLogin,
    enableLoyaltyOnboarding: true,
    disableLoyaltyOnRegistrationPage: false,
    appStoreLinks: { ios: 'https://apps.example/dunmore', android: 'https://play.example/dunmore' },
    loyaltyOnboarding: {
      intro: {
        headerText: 'Gather & Gain Rewards',
        heroImageUrl: 'images/shopping-context.webp',
        mobileHeroImageUrl: 'images/shopping-context.webp',
        descriptionText: 'Collect a point for each dollar, and <b>save on your next order</b>.',
        callToActionText: 'Join for free',
      },
      form: { headerText: 'Create your account' },
      thankYou: {
        cardImageUrl: 'images/card-help.jpg',
        mobileCardImageUrl: 'images/card-help.jpg',
        headerText: 'Welcome to the family!',
        description: 'Your card is in <b>your account</b>.',
        callToActionOne: { text: 'Start Ordering', uiState: 'main.home' },
        callToActionTwo: { text: 'See my card', uiState: 'main.account.loyalty' },
        appDownloadText: 'Take your card along:',
      },
    },
  },
};
