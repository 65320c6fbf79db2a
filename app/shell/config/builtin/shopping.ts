import type { ShoppingIntent, StateTarget } from './types';

/** How and where to shop: modes, stores, addresses and timeslots. */
export const shoppingConfig = {
  shoppingSelector: {
    pickup: {
      exists: true,
      displayOrder: 1,
      title: 'Pickup',
      shortTitle: 'Pickup',
      content: 'Running on a tight schedule?  Order ahead and pick up your groceries at a store near you.',
      fulfilledByTrellisco: true,
      poweredByTitle: 'Powered By Trellisco',
      poweredByContent: 'Preview available pickup timeslot here. You can select desired timeslot during checkout.',
      timeslotAvailabilityCheckboxThreshold: 3,
    } as ShoppingMode,
    delivery: {
      exists: true,
      displayOrder: 2,
      title: 'Delivery',
      shortTitle: 'Delivery',
      content: 'Running on a tight schedule?  Get your groceries delivered right to your home.',
      fulfilledByTrellisco: true,
      poweredByTitle: 'Delivery Powered By Trellisco',
      poweredByContent:
        '<i class="icon-info"></i> Prices listed for orders above $35.You can select time-slot during checkout.',
      showAvailableTimeslotsOnlyCheckbox: false,
      timeslotAvailabilityCheckboxThreshold: 3,
    } as ShoppingMode,
    instore: {
      exists: false,
      displayOrder: 3,
      title: 'In-Store List',
      shortTitle: 'In-Store List',
      content: 'Don’t forget the milk again. Build an in-store list to help you remember all the items you need.',
      timeslotAvailabilityCheckboxThreshold: 0,
    } as ShoppingMode,
    catering: {
      exists: false,
      displayOrder: 4,
      title: 'Catering Pickup',
      shortTitle: 'Catering Pickup',
      behaveAs: 'pickup',
      redirectTo: 'main.shop.category',
      redirectParams: { category_id: 339 },
      timeslotAvailabilityCheckboxThreshold: 3,
    } as ShoppingMode,
    main: {
      content: 'How would you like to get your groceries?',
      title: { loggedIn: 'Welcome back, ${userName}.', loggedOut: 'WELCOME!' },
    },
  },
  shoppingContextProcess: {
    delivery: {
      hideTimeslot: true,
      requireFullAddress: false,
      timeslotSelectionAtCheckoutOnly: true,
      hideStoreSelector: false,
    } as SelectorSteps,
    pickup: {
      hideStoreSelector: false,
      hideTimeslot: true,
      showTimeslotFeeAsFree: true,
      timeslotSelectionAtCheckoutOnly: true,
    } as SelectorSteps,
    instore: { hideStoreSelector: false } as SelectorSteps,
  } as Partial<Record<ShoppingIntent, SelectorSteps>>,
  /** First step of the shopping selector, by the element that opens it. */
  defaultSelectorService: {
    desktopHomeContext: 'shoppingContext' as SelectorStage,
    desktopHomeDelivery: 'storeSelector' as SelectorStage,
    desktopHomeIcon: 'confirmation' as SelectorStage,
    desktopHomeReservation: 'timeslot' as SelectorStage,
    desktopHomeStore: 'storeSelector' as SelectorStage,
    mobileHomeDelivery: 'storeSelector' as SelectorStage,
    mobileHomeInstore: 'shoppingContext' as SelectorStage,
    mobileHomePickup: 'storeSelector' as SelectorStage,
    mobileNavDelivery: 'shoppingContext' as SelectorStage,
    mobileNavInstore: 'shoppingContext' as SelectorStage,
    mobileNavPickup: 'shoppingContext' as SelectorStage,
    mobileNavTopBar: 'shoppingContext' as SelectorStage,
  },
  defaultShoppingContext: 'pickup' as ShoppingIntent,
  defaultStoreID: 312,
  /** Only the stores of this banner are listed. */
  banner: '',
  eComLight: { enabled: false } as {
    enabled: boolean;
    fulfillmentType?: ShoppingIntent;
    homeRedirect?: StateTarget;
    /** Labels of the header link that enters or leaves light mode. */
    headerLinkTo?: string;
    headerLinkFrom?: string;
    /** Replaces the leave label if the link leads to pickup. */
    headerLinkPickup?: string;
  },
  isDedicatedCateringExperienceSupported: false,

  multipleBanners: {
    enabled: false,
    banners: [] as StoreBanner[],
    changeStoreMessage:
      'If you change the store, some items in your cart might not be available. Prices are subject to change.',
    /** Banner keys by feature. */
    enableModuleByBannerKey: { waysToShop: [] as string[] },
    enableNonTabulatedView: false,
    /** Title of the tab that lists the stores of every banner. */
    allStores: '',
  },
  storeSearchRange: 500000,
  useKMForStoreSelectorUnits: false,
  enableMandatoryStoreSelection: true,
  showShoppingSelectorOnEnter: true,
  showStoreSelectorOnEnter: false,
  showEcommerce: false,
  useAltShoppingModalLogo: true,
  propOverrides: { categoriesBar: { divider: null } } as Record<string, Record<string, unknown>>,
  trellisco: { enableAccountLinking: false, enableDelivery: true },

  showLeadTimeAlert: true,
  enableExpiredTimeslotErrorModal: true,
  hideTimeslotReservationFromTrialUsers: false,
  /** Text shown instead of a timeslot fee of this amount. */
  shopperFeeTextChange: { enabled: false } as { enabled: boolean; value?: number; text?: string },

  mapboxglAccessToken: '',
  enableMultipleDeliveryAddresses: true,
  deliveryAddressPhoneNumberFields: [
    { disabled: true, key: 'mobile_phone_number', label: 'Halcyon Registered Phone Number' },
  ] as PhoneField[],
  phone: { defaultRequired: 'mobile_phone_number' },

  storeSelectorMode: 'map',
  hideStoreSelectorMapOnInit: true,
  useLastStoreForGeolocation: false,
  showPickupOnly: true,
  enableShoppingSelectorHeader: true,
  enableUnsupportedPostalCodeCheck: false,
  pbtLink: '',
  postalCodePattern: '^[0-9][0-9][0-9][0-9][0-9]$',
  enableExternalAddressValidation: false,
  googlePlacesAPIKey: '',
  googleAPIKey: '',
  useTrelliscoAddressBook: true,
  enableTrelliscoAddressAutocomplete: false,
  enableDefaultStoreFromAddress: false,
  provinceOptions: 'states' as 'states' | 'provinces',
  defaultProvince: '',
  deliveryAddressFieldsMaxLength: null as number | null,
  displayDeliveryAddressNames: true,
};

/** A phone number field. */
export interface PhoneField {
  /** Property of the user record. */
  key: PhoneKey;
  label: string;
  disabled?: boolean;
  helpText?: string;
  /** Not part of the sign-up form. */
  hideInRegistrationForm?: boolean;
  /** Copied from another field at sign-up. */
  hideInRegistrationFormDuplicateValueKey?: PhoneKey;
  /** Default preferred number at sign-up. */
  setPreferredOnInit?: boolean;
}

export type PhoneKey = 'mobile_phone_number' | 'home_phone_number' | 'work_phone_number' | 'other_phone_number';

export interface ShoppingMode {
  exists: boolean;
  displayOrder: number;
  title: string;
  /** Short label. */
  shortTitle: string;
  content?: string;
  /** Markup below the label. */
  contentSecondary?: string;
  /** Sent to the server instead of this mode. */
  behaveAs?: ShoppingIntent;
  /** Opened after the mode is selected. */
  redirectTo?: string;
  redirectParams?: Record<string, unknown>;
  fulfilledByTrellisco?: boolean;
  poweredByTitle?: string;
  poweredByContent?: string;
  showAvailableTimeslotsOnlyCheckbox?: boolean;
  timeslotAvailabilityCheckboxThreshold: number;
}

interface SelectorSteps {
  hideStoreSelector: boolean;
  hideTimeslot?: boolean;
  requireFullAddress?: boolean;
  timeslotSelectionAtCheckoutOnly?: boolean;
  showTimeslotFeeAsFree?: boolean;
}

export type SelectorStage = 'shoppingContext' | 'storeSelector' | 'timeslot' | 'confirmation';

/** A banner: a brand of stores. */
export interface StoreBanner {
  bannerSlug: string;
  bannerExtId?: number | string;
  name: string;
  logoImageUrl?: string;
  /** Class of the icon. */
  icon?: string;
  color?: string;
  tagText?: string;
}
