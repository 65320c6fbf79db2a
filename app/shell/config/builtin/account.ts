/** Account, registration and login. */
export const accountConfig = {
  /** Additional entries of the account menu. */
  accountMenu: [] as AccountMenuEntry[],
  /** Hides the recent orders on the home page of phones. For the menu see `accountMenuOptions`. */
  disableOrderHistory: false,
  profile: {
    disableSave: true,
    disabledEmailField: true,
    disabledNameFields: true,
    showLoyaltyReadOnly: true,
    // Not read:
    editLinkText: 'Edit Profile',
    editLinkUrl: '#',
    showEditLink: false,
  },
  /** Kinds of orders in the order history. */
  orderHistory: { showInStore: true, showOnline: true },
  socialSignOn: {
    enabled: false,
    actionLabel: 'Continue with',
    disabledActionText: 'create a password',
    disabledText:
      'Sign-in through your other accounts is not available at this time. Please enter your email to sign in.',
    disallowedInAppSSOProviders: ['google'],
    link: { descriptionText: 'Please log in to link your social account', headerText: 'Link Account' },
    /** Options of the provider's native plug-in. Without an entry the plug-in isn't used. */
    mobileSdkParams: {} as Record<string, unknown>,
    /** Offers to link an existing account at sign-up. */
    registration: { headerText: '', descriptionText: '', linkText: '', linkCTA: '' },
    /** Identity providers of the login form. */
    providers: [] as { id: string; label: string; fullLabel?: string }[],
    showDisabledAction: false,
    showDisabledText: false,
  },
  gigya: {
    enabled: false,
    APIKey: '',
    /** API host of the service, for the phone app. */
    dataCenter: '',
    enableProfileEdit: false,
    enableRegistrationLogsIn: true,
    screenSets: { profileUpdate: 'Design-ProfileUpdate', registrationLogin: 'Design-RegistrationLogin' },
    src: '',
    syncLogin: false,
    syncLogout: false,
    // Not read:
    enableLoyaltyBarcode: false,
    loyaltyBarcodeLinkCopy: 'Loyalty Barcode',
  },

  /** External page for forgotten passwords. */
  externalForgotPasswordHref: '',
  /** Entries left out of the account menu. The pages remain. */
  accountMenuOptions: {
    disableAddressBook: false,
    disableAvailableCredits: true,
    disableOrderHistory: false,
    disableSaveForLaterLists: false,
    disableSubstitutions: true,
  },
  /** Entries left out on phones, such as "priceAlerts". */
  disabledMobileAccountMenu: {} as Record<string, boolean>,
  /** Shows the menu on each account page on phones, too, instead of on a page of its own. */
  enableAccountSubMenuMobile: false,
  externalProfileURL: '',
  externalPasswordChangeURL: '',
  disableChangePassword: true,
  disableNotificationPreferences: true,
  disableRateProducts: true,
  profileAddress: {
    disableAddress1xor3: true,
    disableAddress2xor3: true,
    disabledFields: true,
    shouldShow: true,
    showAddress2Field: true,
    showAddress3Field: false,
    showAllAddressLabels: false,
  },
  profilePersonalDetails: { shouldShow: false, showBirthday: true, showGender: true },
  customProfileFields: [] as ProfileField[],
  /** Markup before and after the mobile number field, with the terms of text messages. */
  profileSMSOptInMsgOne: '',
  profileSMSOptInMsgTwo: '',
  formFieldMaxLengths: { city: null as number | null },
  maxEmailLength: 180,
  maxNameLength: 35,
  namePattern: '^((?![/\\\\:<>$%?]).)*$',
  passwordMinLength: 8,
  passwordMaxLength: 64,
  passwordPattern: '(?=.*?[0-9])(?=.*?[a-zA-Z]).*',
  phoneNumberPattern: '1?\\d{10}|\\d{3}[ -]\\d{3}[ -]?\\d{4}|\\(\\d{3}\\) \\d{3}[ -]?\\d{4}',
  phoneNumberMaxLength: '14',
  /** Sign-up asks for no preferred phone number: `phone.defaultRequired` is the required one. */
  phoneDisplayNonePreferred: false,
  notificationLabels: [
    {
      name: 'Email',
      layout: 'toggles',
      hideToggleAllButton: false,
      notifications: [
        {
          key: 'email_order_confirmation',
          label: 'I would like to receive an email confirmation when I place an order',
        },
        { key: 'email_order_ready_email', label: 'I would like to receive an email when my order is ready' },
        { key: 'email_reorder', label: 'I would like to receive reorder emails' },
        {
          key: 'email_order_receipt',
          label: 'I would like to receive an email containing my final order details and price',
        },
        {
          key: 'email_price_alert',
          label: 'I would like to receive an email when an item I have on price alert lowers in price',
        },
        {
          key: 'email_rate_my_experience',
          label: 'I would like to receive an email to rate my shopping experience',
        },
      ],
    },
    {
      name: 'Push',
      layout: 'toggles',
      hideToggleAllButton: false,
      notifications: [
        { key: 'push_flyer_updated', label: 'Notify me with flyer updates' },
        { key: 'push_order_pickup_ready_soon', label: 'Notify me that my order will be ready soon' },
        { key: 'push_order_ready', label: 'Notify me when my order is ready for pickup' },
        { key: 'push_timeslot_expired', label: 'Notify me when my time slot is about to expire' },
      ],
    },
    {
      name: 'Text Message',
      layout: 'toggles',
      hideToggleAllButton: false,
      notifications: [{ key: 'sms', label: 'I would like to receive text messages (SMS)' }],
    },
  ] as NotificationGroup[],
  /** Names of the filter by kind of order. */
  orderHistoryOptions: {
    inStore: { id: 'in-store', label: 'In-Store Orders', type: 'purchase' },
    inStoreOnline: { id: 'in-store-online', label: 'In-Store & Online Orders', type: '' },
    online: { id: 'online', label: 'Online Orders', type: 'order' },
  },
  orderHistoryView: {
    disableTipAndRating: true,
    disableViewOrderProgress: false,
    includeOrderTrackerProgressLine: true,
    showOrderTracker: true,
    showPickupDetailsButton: true,
    useItemEditAddFlow: true,
    useItemEditFlow: true,
    useModifyOrderPaymentButton: true,
    useRescheduleOrderButton: true,
  },
  /** First year in the filter of the order history. */
  transactionStartYear: 2014,

  collectNameDuringRegistration: true,
  requireNameDuringRegistration: true,
  collectAddressDuringRegistration: false,
  collectPhoneNumbersDuringRegistration: false,
  collectTermsAcceptanceDuringRegistration: false,
  requireAddressDuringRegistration: false,
  requirePostalCodeDuringRegistration: false,
  requireStateDuringRegistration: false,
  requirePrimaryCardInitDuringRegistration: false,
  /** Selects `RegisterFormImproved` instead of `RegisterForm`. */
  enableImprovedRegistration: false,
  showRegistrationCardHelp: false,

  // No code reads the following settings: changing them has no effect.
  tlImportAddresses: false,
  /** Parameters of the server's emails. */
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
  accountMenuLinks: [
    { href: '/account/profile', iconCssClass: 'icon-user', id: 'profile', label: 'profile' },
    { href: '/account/delivery-address', iconCssClass: 'icon-address', id: 'addressBook', label: 'addressBookTitle' },
    { href: '/account/order-history', iconCssClass: 'icon-refill', id: 'orderHistory', label: 'orderHistory' },
    { href: '/account/lists', iconCssClass: 'icon-saved-for-later', id: 'lists', label: 'saveForLaterLists' },
    { href: '/account/credits', iconCssClass: 'icon-credits', id: 'credits', label: 'availableCredits' },
  ],
  useMonthlyFiltersOnOrderHistory: false,
  policyModal: { isPricingPolicyEnabled: false, showPricingPolicyInHeader: false },
};

/** An entry of the account menu; one of the three targets is set. */
interface AccountMenuEntry {
  label: string;
  sref?: string;
  extLink?: string;
  position?: number;
  index?: number;
}

/** A field in the `ext_data` of the user. */
interface ProfileField {
  /** Path in `ext_data`, separated by dots. */
  key: string;
  label: string;
  required?: boolean;
  /** Kind of input; "checkbox" gives a checkbox. */
  type?: string;
  pattern?: string;
  maxLength?: number;
  helpText?: string;
  /** Class of the icon in the field, such as "icon-user". */
  icon?: `icon-${string}`;
  showAtRegistration?: boolean;
}

interface NotificationGroup {
  name: string;
  layout: 'toggles' | 'checkboxes';
  hideToggleAllButton: boolean;
  notifications: NotificationSetting[];
  /** Markup below the group. */
  subNote?: string;
}

interface NotificationSetting {
  key: string;
  label: string;
  moreLabel?: string;
  moreText?: string;
  showAtNotifications?: boolean;
  showAtRegistration?: boolean;
}
