import type { CSSProperties } from 'react';
import type { TextLink } from './catalogue';
import type { ShoppingIntent } from './types';

/** Navigation, content, the retailer's web site, analytics, and the look. */
export const contentConfig = {
  profileMenuLinks: [
    {
      id: 'nav-user-main-account-profile',
      href: '/account/profile',
      sref: 'main.account.profile',
      label: 'myProfile',
      labelLangKey: 'myProfile',
      iconCssClass: 'icon-user',
    },
    {
      id: 'nav-user-main-account-orderHistory',
      href: '/account/order-history',
      sref: 'main.account.orderHistory',
      label: 'orderHistory',
      labelLangKey: 'orderHistory',
      iconCssClass: 'icon-refill',
    },
    {
      id: 'nav-user-lists',
      href: '/account/lists',
      sref: 'lists',
      label: 'saveForLaterLists',
      labelLangKey: 'saveForLaterLists',
      iconCssClass: 'icon-saved-for-later',
    },
    {
      id: 'nav-user-main-shop-recipes-saved',
      href: '/shop/recipes/saved',
      sref: 'main.shop.recipes.saved',
      label: 'savedRecipes.savedRecipes',
      labelLangKey: 'savedRecipes',
      nestedLangPath: ['savedRecipes'],
      iconCssClass: 'icon-recipes',
    },
    {
      id: 'nav-user-main-account-priceAlerts',
      href: '/account/price-alerts',
      sref: 'main.account.priceAlerts',
      label: 'priceAlerts',
      labelLangKey: 'priceAlerts',
      iconCssClass: 'icon-price-alert',
    },
    { id: 'nav-logout', event: 'logout', label: 'logout', labelLangKey: 'logout', iconCssClass: 'icon-logout' },
  ] as ProfileMenuLink[],
  mobileHomeLinksv2: {
    variant: 'pills' as 'default' | 'pills',
    icons: true,
    items: [
      {
        id: 'nav-list-cart',
        label: 'myCart',
        event: 'openSideCart',
        context: ['pickup', 'delivery'],
        count: true,
        iconCssClass: 'icon-cart',
      },
      {
        id: 'nav-list-list',
        label: 'myList',
        href: '/list/review',
        context: ['instore'],
        count: true,
        iconCssClass: 'icon-list',
      },
      { id: 'nav-list-departments', label: 'departments', href: '/shop/categories', iconCssClass: 'icon-departments' },
      { id: 'nav-list-collections', label: 'collections', href: '/shop/collections', iconCssClass: 'icon-collections' },
      { id: 'nav-list-purchases', label: 'previousPurchases', href: '/shop/purchases', iconCssClass: 'icon-purchased' },
    ] as MobileHomeLink[],
  },
  mobileHomeLinks: [] as { sref: string; text: string; icon?: string }[],
  disabledMobileHomeLinks: {},
  mobileNavLinks: [] as IconLink[],
  mobileSidenav: { features: { headerImage: true, socialLinks: true }, links: [] },
  mobileOnboarding: {
    callToActionText: 'START ORDERING',
    /** Slides with a later date show again to those who have closed earlier ones. */
    effectiveDate: '2019-01-01',
    slides: [
      {
        title: 'CHOOSE PICKUP OR DELIVERY',
        description: 'Collect your groceries at your store or have them brought to your door.',
        photo: 'images/onboarding/choose.jpg',
      },
      {
        title: 'ORDER EASILY ONLINE',
        description: 'Find all that your store has, and your favorites first.',
        photo: 'images/onboarding/order.jpg',
      },
      {
        title: 'ENJOY PERSONAL SHOPPING',
        description: 'Your shopper picks every item with care, just as you like it.',
        photo: 'images/onboarding/personal.jpg',
      },
      {
        title: 'SAVE TIME AND MONEY',
        description: 'Get the same great deals without the trip to the store.',
        photo: 'images/onboarding/save.jpg',
      },
    ],
  },
  mobileAppPromotionBannerImageUrl: { android: '', ios: '' },
  footerSecondaryLinks: [
    { href: 'https://www.dunmore.example/', text: 'Dunmore' },
    { href: 'https://www.dunmore.example/how-it-works', text: 'How It Works' },
    { href: 'https://www.dunmore.example/contact-us', text: 'Contact Us' },
    { sref: 'main.faq', text: 'FAQs' },
    { sref: 'main.customTerms', text: 'Terms & Conditions' },
    { sref: 'main.privacyPolicy', text: 'Privacy Policy' },
  ] as FooterLink[],
  footerSocialLinks: {
    facebook: 'https://facebook.example/dunmore',
    pinterest: 'https://pinterest.example/dunmore',
    twitter: 'https://twitter.example/dunmore',
    youtube: 'https://youtube.example/dunmore',
  } as Record<string, string>,
  customFooterPrimaryLinks: [] as { index: number; sref: string; label: string; loggedIn?: boolean }[],
  disableFooterLinks: { orderHistory: false, saveForLaterLists: false, waysToShop: false, weeklyAd: true },
  disableWeeklyAd: false,
  weeklyAdMobileOverride: false,
  hideFlyerButtonIcon: false,
  enableAllDepsInCategoryNavBar: true,
  enableAlphaSortOfAllDepsInCategoryNavBar: false,
  enableFeaturedDropdownMenu: true,
  enableFreeDeliveryHeaderBanner: false,
  enableMobileHeaderHomeButton: false,
  enableMobileMenuButtonPostCheckout: false,
  enableMobileSidenavLogoClick: true,
  enablePageHeaderBackground: { desktop: false, mobile: false },
  enableSearchInCartReview: false,
  autoHideMobileSearchBarOnScroll: true,
  externalHeaderLink: { enabled: false, href: '' },
  forceDefaultHeaderOnMobileApp: false,
  forceDefaultHeaderOnMobileWeb: false,
  forceDefaultMobileSearchOnMobileApp: false,
  forceDefaultMobileSearchOnMobileWeb: false,
  searchTabTag: { enabled: false, label: 'NEW', tab: 'Recipes' },
  sideNavProfileMenuShowIcons: false,
  sideNavProfileMenuShowProfileLabel: true,
  stickyNavLogoPath: 'images/header-logo.svg',

  chatIntegration: {
    enabled: true,
    type: 'rasa',
    scriptSrc: '',
    parameters: { 'data-endpoint': '', 'data-env': '', id: 'dmRasaChatbot' } as Record<string, string>,
  },
  quickLinks: {
    reorder: {
      name: 'Quick Reorder',
      icon: 'refill',
      order: 0,
      context: { cart: true, list: true },
      state: 'main.account.orderHistory',
    },
    previousPurchases: {
      name: 'Previously Purchased',
      icon: 'purchased',
      order: 1,
      context: { cart: true, list: true },
      state: 'main.shop.purchases',
    },
    lists: {
      name: 'Save For Later Lists',
      icon: 'saved-for-later',
      order: 1,
      context: { cart: false, list: false },
      state: 'lists',
    },
    loyalty: { name: 'Loyalty Card', icon: 'loyalty-card', order: 2, context: { cart: false, list: false } },
    gatherandgain: {
      name: 'Gather & Gain Rewards',
      icon: 'rewards',
      order: 2,
      context: { cart: true, list: true },
      href: 'https://www.dunmore.example/rewards',
      state: 'main.account.loyalty',
    },
    flyer: {
      name: 'View Weekly Ad',
      icon: 'flyer',
      order: 3,
      context: { cart: true, list: true },
      state: 'main.shop.flyer',
    },
  } as Record<string, QuickLink>,
  disableQuickLinkCards: false,
  numHomepageBanners: 3,
  enableImprovedMobileHomeLayout: false,
  enableShopPlacementSlots: true,
  flyerPreviewOverlapDays: 0,
  hideFlyerPreviewMessage: false,
  showPreviewFlyerAsDefault: false,
  showFlyerPdfInSpecialsFlyerCollection: false,
  recipeMobileHeaderSettings: { inclueNavCart: false, inclueRecipeName: false },
  savedRecipesIcon: 'icon-recipes',
  savedRecipesSaveIcon: 'saved-for-later',
  savedRecipesMenuIcon: null as string | null,
  openExternalLinksNewTab: false,
  enableShowIdleMessage: false,
  imageTransformEnabled: true,
  imageTransform: { id: 'kovra', plugin: 'cloudinary' } as {
    id: string;
    plugin: string;
    options?: Record<string, string | number>;
  },
  /** The size is in bytes. */
  imageUploadRestrictions: { size: 10000000, types: ['image/png', 'image/jpeg', 'image/gif', 'application/pdf'] },

  /** The retailer's web site, which may give the header, the footer and content to search. */
  dotComModule: {
    enable: false,
    enableHeaderFooterSync: false,
    enableSearch: false,
    enableSearchNativeMobile: false,
    enableSlidingHeaderLogoRedirect: false,
    disableResponsiveLayout: true,
    disableBrowserSideCaching: false,
    googleTagManagerEnableLoadDelay: false,
    authUseCookies: true,
    showSideMenu: false,
    useCustomMobileSearchBar: true,
    useDefaultSideNavForMobile: false,
    url: '',
    headerFooterLocation: '',
    headerSyncUrl: { desktop: '', mobileApp: '', mobileWeb: '', sidenav: '', scripts: [] as string[] },
    footerSyncUrl: '',
    sessionSetUrl: '',
    loginRedirectUrl: '',
    logoutRedirectUrl: '',
    weeklyAdPath: '',
    shoppingContextLandingPagePath: '/shop/categories',
    browserSideCacheDefaultDuration: 900,
    browserSideCacheDuration: {} as Record<string, number>,
    defaultProductCollectionLimit: 16,
    numHomepageBanners: 3,
    orderHistoryLimit: 3,
    searchPostsPerPage: 5,
    mobileBreakPoint: '640px',
    loyaltySuffix: 'regular price',
    registrationMessage: 'To register, please click below.',
    storeUrlKey: 'store-ext-id',
    storeUrlPattern: '^stores\\/(\\d+)$',
    storeNotFoundRedirect: { enabled: true, url: '/' },
    shortcodes: { wrapperType: 'wordpress' },
    mapboxglAccessToken: '',
    mobileNav: {
      loginButton: { ctaDescription: '', ctaTitle: '', showCta: false, showIcons: true },
      logoutButton: { sticky: true },
      secureWordpressMenus: ['kovra-secure-sample-menu'],
      showContextSelector: true,
      showLogo: true,
      showSearchNav: false,
      showSocialIcons: true,
      wordpressMenuItems: [
        { api: 'kovra-sample-menu', title: 'Sample Menu', showNative: true, showWeb: true },
        { api: 'kovra-secure-sample-menu', title: 'Secure Sample Menu', showNative: true, showWeb: true },
      ] as { api: string; title: string; showNative?: boolean; showWeb?: boolean; appendProfileAfter?: boolean }[],
    },
    navKovraAccountMenu: [
      { href: '/account/profile', label: 'Profile' },
      { href: '/account/delivery-address', label: 'Delivery Addresses' },
      { href: '/account/order-history', label: 'Order History' },
      { href: '/account/lists', label: 'Save for Later Lists' },
      { href: '/account/loyalty', label: 'Loyalty Card' },
      { href: '/account/credits', label: 'Available Credits' },
    ],
    navKovraProfileDropdown: [
      { display_name: 'My Profile', image: 'icon-user', link: '/account/profile' },
      { display_name: 'Order History', image: 'icon-refill', link: '/account/order-history' },
      { display_name: 'Save for Later Lists', image: 'icon-saved-for-later', link: '/account/lists' },
      { display_name: 'Price Alerts', image: 'icon-price-alert', link: '/account/price-alerts' },
      { display_name: 'Logout', image: 'icon-logout', event: 'logout' },
    ] as { display_name: string; image: string; link?: string; event?: string }[],
    mobileNavLinks: [
      { href: 'https://www.dunmore.example/contact-us', icon: 'icon-phone', text: 'Contact Us' },
      { href: 'https://www.dunmore.example/faqs', icon: 'icon-help', text: 'FAQs' },
    ] as IconLink[],
    shoppingContext: [
      {
        name: 'delivery',
        title: 'Delivery',
        shortTitle: 'Delivery',
        content: 'Get your groceries delivered right to your home.',
        icon: 'icon-delivery',
        context: 'delivery',
        itemEndpoint: 'cart',
        defaultContext: false,
      },
      {
        name: 'pickup',
        title: 'Click & Collect',
        shortTitle: 'Click & Collect',
        content: 'Order ahead and pick up your groceries at a store near you.',
        icon: 'icon-pickup',
        context: 'pickup',
        itemEndpoint: 'cart',
        defaultContext: true,
      },
      {
        name: 'instore',
        title: 'In-Store List',
        shortTitle: 'In-Store List',
        content: 'Build an in-store list to help you remember all the items you need.',
        icon: 'icon-list',
        context: 'instore',
        itemEndpoint: 'user_lists/default',
        defaultContext: false,
      },
    ],
  },

  sentryClientDSN: '',
  datadog: { rumApplicationId: '', rumClientToken: '' },
  enableErrorRequestID: true,
  segmentID: '',
  googleTagManagerID: '',
  googleTagManagerIDNativeMobile: '',
  googleTagManagerIDAndroid: '',
  googleTagManagerIDiOS: '',
  googleAnalyticsID: '',
  googleAnalyticsEnableAppTracking: false,
  hotjarId: null as number | null,
  criteoId: '',
  appsFlyerSDK: { devKey: '', enabled: false },
  analytics: [] as string[],
  sendAnalyticsOnStage: true,
  qualitricsScript: { enabled: false, id: null as string | null },
  oneTrustSDK: {
    categories: {},
    defaultCategory: '',
    enabled: false,
    errorMessage: 'The cookie settings tool is currently unavailable. Please try again later.',
    scriptId: '',
  },

  theme: {
    color: {
      brand: {
        primary: { regular: '#17457a', dark: '#0f3159', light: '#e6f0fa' },
        secondary: { regular: '#17457a', dark: '#0f3159', light: '#e6f0fa' },
        highlight: { regular: '#8cc8ee', dark: '#17457a', light: '#d7ecfa' },
      },
    },
    font: { family: { primary: '"Futura Std Book", sans-serif', secondary: '"Futura Std Book", sans-serif' } },
    /** Styles of single components, by the component's name and slot. */
    overrides: {
      Card: { root: { textAlign: 'left' } },
      CardTitle: { icon: { fontSize: 17 }, root: { alignItems: 'center' } },
      CartButton: { icon: { cart: { color: '#ffffff' }, list: { color: '#ffffff' } } },
      ProductPrice: { amount: { fontWeight: 400 } },
    } as ThemeOverrides,
  },
  tesselTheme: {
    colors: {
      brandPrimaryRegular: '#17457a',
      brandPrimaryDark: '#0f3159',
      brandPrimaryExtraDark: '#0a2240',
      brandSecondaryRegular: '#17457a',
      brandSecondaryDark: '#0f3159',
      brandSecondaryLight: '#e6f0fa',
      brandHighlightRegular: '#8cc8ee',
      brandHighlightDark: '#17457a',
      brandHighlightLight: '#d7ecfa',
    } as Record<string, string>,
    radius: {} as Record<string, string>,
    typography: {} as Record<string, unknown>,
  },
  /** Design tokens of single widgets, by the widget's name. */
  themeOverrides: {} as Record<string, Record<string, unknown>>,
  /** Styles of single components, by style key; a colour may be the name of a design token. */
  components: {
    cartButton: { style: { backgroundColor: 'brandPrimaryRegular', color: 'systemGrayscale00' } },
    headerBottomRowDesktop: { style: { dotColor: 'transparent' } },
  } as Record<string, { style: Record<string, string> }>,
  errorModal: {
    buttonAlignment: 'center' as CSSProperties['justifyContent'],
    buttonDirection: 'column' as CSSProperties['flexDirection'],
  },
};

/** A slot holds a style, or one style for each of its variants. */
export type ThemeOverrides = Record<string, Record<string, CSSProperties | Record<string, CSSProperties>>>;

export interface ProfileMenuLink {
  id: string;
  href?: string;
  sref?: string;
  /** Key of the text, or the path to it with dots. */
  label: string;
  labelLangKey: string;
  nestedLangPath?: string[];
  iconCssClass?: string;
  /** "logout" marks the entry that logs out. */
  event?: 'logout';
}

/** A quick link of the phone's home page; the label is the key of a text. */
export interface MobileHomeLink {
  id: string;
  label: string;
  href?: string;
  external?: boolean;
  event?: string;
  /** The intents that show the link; all do without. */
  context?: ShoppingIntent[];
  /** With the cart's count. */
  count?: boolean;
  points?: boolean;
  iconCssClass?: string;
}

export interface IconLink extends TextLink {
  icon?: string;
}

export interface FooterLink {
  href?: string;
  sref?: string;
  text: string;
  target?: string;
}

/** A card of the home page. The context says whether it shows with the cart and with the list. */
export interface QuickLink {
  name: string;
  icon: string;
  order: number;
  context: { cart: boolean; list: boolean };
  state?: string;
  stateParams?: Record<string, unknown>;
  href?: string;
  /** Path on the retailer's web site. */
  dotComLinkPath?: string;
}
