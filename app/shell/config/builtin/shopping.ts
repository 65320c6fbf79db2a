import type { ShoppingIntent, StateTarget } from './types';

/** How and where to shop: modes, stores, addresses and timeslots. */
export const shoppingConfig = {
  /** The shopping modes, with their texts in the selector. */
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
  /** Steps of the selector by shopping mode. */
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
  /** Store that the server presets for new guests. It doesn't count as selected by the shopper. */
  defaultStoreID: 312,
  /** Only the stores of this banner are listed. */
  banner: '',
  /** A separate catering shop with a reduced page header. */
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

  /** Several brands of stores in one shop. */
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
  /** The store step of the selector has no close button. */
  enableMandatoryStoreSelection: true,
  /** Opens the selector at the first visit. Otherwise `defaultShoppingContext` is set. */
  showShoppingSelectorOnEnter: true,
  showStoreSelectorOnEnter: false,
  /** Lists only stores that take online orders. */
  showEcommerce: false,
  useAltShoppingModalLogo: true,
  propOverrides: { categoriesBar: { divider: null } } as Record<string, Record<string, unknown>>,
  /** `enableDelivery`: orders link to their delivery at Trellisco. */
  trellisco: { enableAccountLinking: false, enableDelivery: true },

  showLeadTimeAlert: true,
  enableExpiredTimeslotErrorModal: true,
  /** Guests see no timeslots. */
  hideTimeslotReservationFromTrialUsers: false,
  /** Text shown instead of a timeslot fee of this amount. */
  shopperFeeTextChange: { enabled: false } as { enabled: boolean; value?: number; text?: string },

  mapboxglAccessToken: '',
  enableMultipleDeliveryAddresses: true,
  /** Phone numbers of the profile, the sign-up form and the checkout. */
  deliveryAddressPhoneNumberFields: [
    { disabled: true, key: 'mobile_phone_number', label: 'Halcyon Registered Phone Number' },
  ] as PhoneField[],
  phone: { defaultRequired: 'mobile_phone_number' },

  storeSelectorMode: 'map',
  hideStoreSelectorMapOnInit: true,
  useLastStoreForGeolocation: false,
  /** Offers a filter for stores with pickup. */
  showPickupOnly: true,
  enableUnsupportedPostalCodeCheck: false,
  /** Link to Trellisco in the notice about an unsupported zip code. */
  pbtLink: '',
  postalCodePattern: '^[0-9][0-9][0-9][0-9][0-9]$',
  enableExternalAddressValidation: false,
  googlePlacesAPIKey: '',
  useTrelliscoAddressBook: true,
  enableTrelliscoAddressAutocomplete: false,
  /** Sign-up selects the store that is closest to the address. */
  enableDefaultStoreFromAddress: false,
  /** List of the address forms: states of the US or provinces of Canada. */
  provinceOptions: 'states' as 'states' | 'provinces',
  defaultProvince: '',
  deliveryAddressFieldsMaxLength: null as number | null,
  displayDeliveryAddressNames: true,

  // No code reads the following settings: changing them has no effect.
  enableShoppingSelectorHeader: true,
  googleAPIKey: '',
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
  /** Not read. */
  poweredByContent?: string;
  showAvailableTimeslotsOnlyCheckbox?: boolean;
  timeslotAvailabilityCheckboxThreshold: number;
}

interface SelectorSteps {
  /** Skips the store step if the shopper has a suitable store or zip code. For pickup and delivery. */
  hideStoreSelector: boolean;
  hideTimeslot?: boolean;
  requireFullAddress?: boolean;
  /** Shows the next available timeslot before the checkout, without reserving it. */
  timeslotSelectionAtCheckoutOnly?: boolean;
  /** Not read. */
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
