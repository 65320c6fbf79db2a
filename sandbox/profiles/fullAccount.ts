import type { Profile } from './profile';

/** All account pages, with all fields editable. */
export const fullAccount: Profile = {
  config: {
    accountMenuOptions: { disableAvailableCredits: false, disableSubstitutions: false },
    collectPhoneNumbersDuringRegistration: true,
    customProfileFields: [
      { key: 'BAKERY.PICKUP_NAME', label: 'Name for bakery orders', helpText: 'We write it on the box.' },
      { key: 'NEWS', label: 'News', type: 'checkbox' },
    ],
    deliveryAddressPhoneNumberFields: [
      { key: 'mobile_phone_number', label: 'Mobile phone', disabled: false },
      { key: 'home_phone_number', label: 'Home phone', disabled: false },
    ],
    disableChangePassword: false,
    disableNotificationPreferences: false,
    disablePriceAlerts: false,
    disableRateProducts: false,
    enableBillingInformation: true,
    enableExternalAddressValidation: true,
    hasSubscriptions: true,
    profile: { disableSave: false, disabledEmailField: false, disabledNameFields: false },
    profileAddress: { disableAddress1xor3: false, disableAddress2xor3: false, disabledFields: false },
    profilePersonalDetails: { shouldShow: true },
    profileSMSOptInMsgOne: 'We text you when your order is ready.',
    socialSignOn: { enabled: true, providers: [{ id: 'google', label: 'Google' }] },
    useTrelliscoAddressBook: false,
  },
};
