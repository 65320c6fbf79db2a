import type { TextLink } from './catalog';
import type { ShoppingIntent } from './types';

/** Headers, menus, footer, and the phone's quick links and onboarding. */
export const navigationConfig = {
  /** Menu of the shopper in the header. */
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
      unless: 'disableSaveForLaterLists',
      iconCssClass: 'icon-saved-for-later',
    },
    {
      id: 'nav-user-main-shop-recipes-saved',
      href: '/shop/recipes/saved',
      sref: 'main.shop.recipes.saved',
      label: 'savedRecipes.savedRecipes',
      labelLangKey: 'savedRecipes',
      nestedLangPath: ['savedRecipes'],
      unless: 'disableRecipes',
      iconCssClass: 'icon-recipes',
    },
    {
      id: 'nav-user-main-account-priceAlerts',
      href: '/account/price-alerts',
      sref: 'main.account.priceAlerts',
      label: 'priceAlerts',
      labelLangKey: 'priceAlerts',
      unless: 'disablePriceAlerts',
      iconCssClass: 'icon-price-alert',
    },
    { id: 'nav-logout', event: 'logout', label: 'logout', labelLangKey: 'logout', iconCssClass: 'icon-logout' },
  ] as ProfileMenuLink[],
  /** Links on the home page of phones. Its cards are in `quickLinks`. */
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
  /** Additional pages in the side menu of phones. */
  mobileHomeLinks: [] as { sref: string; text: string; icon?: string }[],
  /** Additional external links in the side menu of phones. */
  mobileNavLinks: [] as IconLink[],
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
  /** Hides the link to the weekly ad. `weeklyAdMobileOverride` shows it in the side menu of phones anyway. */
  disableWeeklyAd: false,
  weeklyAdMobileOverride: false,
  enableAllDepsInCategoryNavBar: true,
  enableFeaturedDropdownMenu: true,
  enableMobileHeaderHomeButton: false,
  /** The headers of checkout and in-store list have a menu button on phones, instead of "Back". */
  enableMobileMenuButtonPostCheckout: false,
  enableSearchInCartReview: false,
  autoHideMobileSearchBarOnScroll: true,
  externalHeaderLink: { enabled: false, href: '' },
  /** Keeps the shop's header or search on phones even if the retailer's web site provides the header. */
  forceDefaultHeaderOnMobileApp: false,
  forceDefaultHeaderOnMobileWeb: false,
  forceDefaultMobileSearchOnMobileApp: false,
  forceDefaultMobileSearchOnMobileWeb: false,
  sideNavProfileMenuShowIcons: false,
  stickyNavLogoPath: 'images/header-logo.svg',
  /** Slides that the phone app shows at its first start. */
  mobileOnboarding: {
    callToActionText: 'START ORDERING',
    /** Shoppers who have closed the slides see them again if this date is newer. */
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
  hideFlyerButtonIcon: false,
  enableFreeDeliveryHeaderBanner: false,
  enablePageHeaderBackground: { desktop: false, mobile: false },
  searchTabTag: { enabled: false, label: 'NEW', tab: 'Recipes' },

  // No code reads the following settings: changing them has no effect.
  disabledMobileHomeLinks: {},
  mobileSidenav: { features: { headerImage: true, socialLinks: true }, links: [] },
  enableAlphaSortOfAllDepsInCategoryNavBar: false,
  enableMobileSidenavLogoClick: true,
  sideNavProfileMenuShowProfileLabel: true,
};

export interface ProfileMenuLink {
  id: string;
  href?: string;
  sref?: string;
  /** Key of the text, or the path to it with dots. */
  label: string;
  /** Not read. */
  labelLangKey: string;
  /** Not read. */
  nestedLangPath?: string[];
  iconCssClass?: string;
  /** Hides the entry if this setting is true. */
  unless?: 'disablePriceAlerts' | 'disableRecipes' | 'disableSaveForLaterLists';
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
  /** Intents that show the link; default: all. */
  context?: ShoppingIntent[];
  /** Shows the number of items in the cart. */
  count?: boolean;
  points?: boolean;
  iconCssClass?: string;
}

export interface IconLink extends TextLink {
  icon?: string;
}

interface FooterLink {
  href?: string;
  sref?: string;
  text: string;
  target?: string;
}
