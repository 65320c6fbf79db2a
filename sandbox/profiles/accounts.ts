import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

const ownSignIn = { auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };

/** The retailer sells subscriptions of his own: for oneself, as presents, and with an order. */
export const subscriptions: Profile = {
  optionalComponents: ['Vantiv'],
  config: {
    ...inAppCheckout.config,
    hasSubscriptions: true,
    subscriptions: { enabled: true, showDateSelection: true },
  },
};

/** Shoppers bring their accounts with the maker along, and can't have orders delivered without a link to them. */
export const accountLinks: Profile = {
  config: { ...inAppCheckout.config, ...ownSignIn, tlImportAccount: true, trellisco: { enableAccountLinking: true } },
};

/** New guests are invited to the loyalty programme. */
export const welcome: Profile = {
  config: {
    ...ownSignIn,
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
