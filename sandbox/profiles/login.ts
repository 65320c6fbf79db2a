import type { Profile } from './profile';

const own = { auth: { serviceName: '' }, googleRecaptcha: { enabled: true } };
const accountPages = { disableChangePassword: false };

/** Login and registration on the storefront's own forms, in the older version with few fields. */
export const ownLogin: Profile = { config: { ...own, ...accountPages } };

/** The newer registration form with all fields. */
export const fullSignUp: Profile = {
  config: {
    ...own,
    ...accountPages,
    collectPhoneNumbersDuringRegistration: true,
    collectTermsAcceptanceDuringRegistration: true,
    customProfileFields: [
      { key: 'NICKNAME', label: 'What shall we call you?', showAtRegistration: true, icon: 'icon-user' },
    ],
    deliveryAddressPhoneNumberFields: [
      { key: 'mobile_phone_number', label: 'Mobile phone', helpText: 'We text you when your order is ready.' },
    ],
    disableLoyaltyOnRegistrationPage: false,
    enableDefaultStoreFromAddress: true,
    enableImprovedRegistration: true,
    loyaltyOnboarding: {
      form: { termsAndConditions: '<small>You can leave the program whenever you like.</small>' },
    },
    notificationLabels: [
      {
        name: 'News',
        layout: 'checkboxes',
        hideToggleAllButton: true,
        notifications: [{ key: 'email_reorder', label: 'Write to me about offers', showAtRegistration: true }],
      },
    ],
    requireAddressDuringRegistration: true,
    shoppingContextProcess: { delivery: { requireFullAddress: true } },
    showRegistrationCardHelp: true,
    socialSignOn: { enabled: true, providers: [{ id: 'google', label: 'Google' }] },
  },
};

/** A hosted identity service stores the accounts and renders its forms in the shop. */
export const hostedIdentity: Profile = {
  config: (outsideUrl) => ({
    auth: { serviceName: '' },
    oneCart: { enabled: false },
    ...accountPages,
    gigya: {
      enabled: true,
      APIKey: 'sandbox',
      src: `${outsideUrl}/identity-service/identity.js?apikey=`,
      enableProfileEdit: true,
      syncLogin: true,
      syncLogout: true,
    },
  }),
};

/** Single sign-on: the login form is sent to the identity provider, which identifies the session by its cookie. */
export const singleSignOn: Profile = {
  config: (outsideUrl) => ({
    ...own,
    authUseCookies: true,
    singleSignOn: {
      enabled: true,
      sloEndpoint: `${outsideUrl}/api/single-sign-on`,
      idpSsoEndpoint: `${outsideUrl}/api/single-sign-on/return`,
      relayPartnerId: 'dunmore',
      slsEndpoint: `${outsideUrl}/retailer/sign-out`,
    },
  }),
};
