/** Content of the home page and of static pages. */
export const contentConfig = {
  /** Cards on the home page of phones. */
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
  openExternalLinksNewTab: false,
  imageTransformEnabled: true,
  /** Scales images through `outsideHosts.images`. */
  imageTransform: { id: 'kovra', plugin: 'cloudinary' } as {
    id: string;
    plugin: string;
    options?: Record<string, string | number>;
  },

  chatIntegration: {
    enabled: true,
    type: 'rasa',
    scriptSrc: '',
    parameters: { 'data-endpoint': '', 'data-env': '', id: 'dmRasaChatbot' } as Record<string, string>,
  },
  flyerPreviewOverlapDays: 0,
  hideFlyerPreviewMessage: false,
  showPreviewFlyerAsDefault: false,
  showFlyerPdfInSpecialsFlyerCollection: false,
  recipeMobileHeaderSettings: { inclueNavCart: false, inclueRecipeName: false },
  savedRecipesIcon: 'icon-recipes',
  savedRecipesSaveIcon: 'saved-for-later',
  /** `size` in bytes. */
  imageUploadRestrictions: { size: 10000000, types: ['image/png', 'image/jpeg', 'image/gif', 'application/pdf'] },

  // No code reads the following settings: changing them has no effect.
  enableShopPlacementSlots: true,
  savedRecipesMenuIcon: null as string | null,
  enableShowIdleMessage: false,
};

/** A card of the home page. `context`: shown with the cart, the in-store list or both. */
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
