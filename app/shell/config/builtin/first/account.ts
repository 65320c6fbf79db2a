/** The account, registration and signing in. */
export const firstAccountConfig = {
  accountMenu: [] as AccountMenuEntry[],
  disableOrderHistory: false,
  profile: {
    disableSave: true,
    disabledEmailField: true,
    disabledNameFields: true,
    editLinkText: 'Edit Profile',
    editLinkUrl: '#',
    showEditLink: false,
    showLoyaltyReadOnly: true,
  },
  orderHistory: { showInStore: true, showOnline: true },
  /** What the server's mails are written with. */
  email: {
    footerLinks: {},
    headerLinks: {},
    newUser: {},
    orderCancellation: {},
    orderConfirmation: {},
    orderFinal: {},
    orderReady: {},
    otherLinks: {},
    passwordReset: {},
    priceAlert: {},
    rateMyExperience: {},
    reorder: {},
  },
  socialSignOn: {
    enabled: false,
    actionLabel: 'Continue with',
    disabledActionText: 'create a password',
    disabledText:
      'Sign-in through your other accounts is not available at this time. Please enter your email to sign in.',
    disallowedInAppSSOProviders: ['google'],
    link: { descriptionText: 'Please log in to link your social account', headerText: 'Link Account' },
    /** What the phone app's plug-in of a provider is given. Without an entry the plug-in isn't used. */
    mobileSdkParams: {} as Record<string, unknown>,
    /** Offers shoppers who sign up to link an account that they have already. */
    registration: { descriptionText: '', linkText: '', linkCTA: '' },
    showDisabledAction: false,
    showDisabledText: false,
  },
  gigya: {
    enabled: false,
    APIKey: '',
    enableLoyaltyBarcode: false,
    enableProfileEdit: false,
    enableRegistrationLogsIn: true,
    loyaltyBarcodeLinkCopy: 'Loyalty Barcode',
    screenSets: { profileUpdate: 'Design-ProfileUpdate', registrationLogin: 'Design-RegistrationLogin' },
    src: '',
    syncLogin: false,
    syncLogout: false,
  },
};

/** An entry of the account menu; one of the three targets is set. */
interface AccountMenuEntry {
  label: string;
  sref?: string;
  extLink?: string;
  position?: number;
  index?: number;
}
