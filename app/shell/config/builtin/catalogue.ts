/** Browsing and searching: tags, sorting, products, prices, reviews and recipes. */
export const catalogueConfig = {
  coreTags: [
    { longName: 'Previously Purchased', name: 'Purchased', requireRegistered: true, value: 'purchased' },
  ] as OldTag[],
  customTags: [
    { longName: 'Organic Products', name: 'Organic', value: 'organic' },
    { index: 1, longName: 'Gluten Free Products', name: 'Gluten Free', value: 'gluten_free' },
    { longName: 'Sugar Free Products', name: 'Sugar Free', value: 'sugar_free' },
    { longName: 'Low Fat Products', name: 'Low Fat', value: 'low_fat' },
    { longName: 'Vegan Products', name: 'Vegan', value: 'vegan' },
    { longName: 'Halcyon Specials', name: 'Halcyon Specials', value: 'loyalty_deal' },
  ] as OldTag[],
  customTagsFaceted: [] as OldTag[],
  disabledTags: {},
  loyaltyTags: { name: 'Halcyon Specials', value: 'loyalty_deal' },

  categoryLeveltoShowProducts: 1,
  categoryLevelToShowRecipes: 1,
  maxPaginationLinks: 5,
  /** States whose pagination stays in view. */
  stickyPagination: { 'main.shop.flyer.category': true } as Record<string, boolean>,
  overrideFlyerPreviewNotice: false,
  showShopNextCategoryPagination: false,
  forceShowProductsCategoryIds: [] as string[],
  maxPreviousPurchases: 10,
  contentSearchService: {
    class: 'WordPressContentSearch',
    props: {} as { url?: string; endpoint?: string; maxResults?: number },
  },
  shopCollections: {
    flyer: [
      {
        name: 'Top Deals For You',
        state: 'main.shop.flyer.collection',
        params: { collection_id: 'specials', page: null, tags: null },
        hideWhenInEcomLight: true,
        hideWhenPreviewing: true,
      },
    ] as CollectionLink[],
    purchases: [
      {
        name: 'My Most Frequent',
        state: 'main.shop.purchases.collection',
        params: { collection_id: 'most_frequent', page: null, tags: null },
      },
    ] as CollectionLink[],
  },
  waysToShopLinks: [] as CollectionLink[],
  reviewPremoderationTime: '30 minutes',
  productDetailsDescription: { desktopLimit: 280, mobileLimit: 140 },
  enableProductDetailsDisclaimer: false,
  showRetailerReferenceCodeOnPdp: false,
  enableUnavailableProductPDP: false,
  showOfferRibbonOnPdp: false,
  showPricingDisclaimerOnPdp: false,
  displayPriceUnitOfMeasurementAllowlist: null as string[] | null,

  regularPrice: '',
  enableSavedRecipes: true,
  alternateRecipesURL: false as string | false,
  elevaate: { enabled: true, tag: '' },
  elevaateCurrencyCode: 'USD',
  elevaateId: '',
};

interface OldTag {
  name: string;
  longName: string;
  value: string;
  index?: number;
  requireRegistered?: boolean;
}

interface CollectionLink {
  name: string;
  state: string;
  params?: Record<string, unknown>;
  hideWhenInEcomLight?: boolean;
  hideWhenPreviewing?: boolean;
}
