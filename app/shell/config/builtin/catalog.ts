import type { ShoppingIntent } from './types';

/** Browsing and searching: tags, sorting, products, prices, reviews and recipes. */
export const catalogConfig = {
  tags: [
    {
      id: 'usa_snap_eligible',
      name: 'EBT Eligible',
      longName: 'EBT Eligible',
      color: '#024D36',
      icon: 'tag-ebt_eligible',
      locations: { filters: true },
      overrides: { filters: { circle: false } },
    },
    {
      id: 'purchased',
      name: 'Purchased',
      longName: 'Previously Purchased',
      color: '#005695',
      icon: 'tag-purchased',
      locations: { filters: true, quickshop: true },
      overrides: {
        filters: { circle: false, fontSize: '22px' },
        quickshop: { fontSize: '36px', mobile: { fontSize: '25px' } },
      },
      requireRegistered: true,
    },
    {
      id: 'organic',
      name: 'Organic',
      longName: 'Organic Products',
      color: '#702B63',
      icon: 'o',
      locations: { filters: true, quickshop: true },
    },
    {
      id: 'gluten_free',
      name: 'Gluten Free',
      longName: 'Gluten Free Products',
      color: '#BB9C66',
      icon: 'g',
      locations: { filters: true, quickshop: true },
      overrides: { quickshop: { index: 1 } },
    },
    {
      id: 'sugar_free',
      name: 'Sugar Free',
      longName: 'Sugar Free Products',
      color: '#3E98D0',
      icon: 's',
      locations: { filters: true, quickshop: true },
    },
    {
      id: 'low_fat',
      name: 'Low Fat',
      longName: 'Low Fat Products',
      color: '#F39835',
      icon: 'l',
      locations: { filters: true, quickshop: true },
    },
    {
      id: 'vegan',
      name: 'Vegan',
      longName: 'Vegan Products',
      color: '#48750B',
      icon: 'star',
      locations: { filters: true, quickshop: true },
    },
    {
      id: 'loyalty_deal',
      name: 'Halcyon Specials',
      longName: 'Halcyon Specials',
      color: '#F5CE3E',
      icon: 'halcyon_specials',
      locations: { filters: true, quickshop: true },
    },
    { id: 'vegetarian', name: '', longName: '', color: '#c43733', icon: 'v' },
    { id: 'kosher', name: '', longName: '', color: '#8b2724', icon: 'k' },
    { id: 'fat_free', name: '', longName: '', color: '#f39835', icon: 'f' },
  ] as Tag[],
  /** True if the server provides facets, that is, filters with item counts. */
  enableFacetedSearchFilters: true,
  /** Search by Trellisco. Always has facets. */
  enableTLSearch: false,
  searchNavEnableFirstRedirectOnEnter: false,
  unknownAisleText: 'Unknown',
  disableCollections: false,
  waysToShop: { enabled: true },
  allowPassingCollectionIDAsQueryParams: { homepage: false, merchandisingLandingPage: false },
  categoriesMenuAdditionalLinks: { appendedLinks: [] as TextLink[], prependedLinks: [] as TextLink[] },
  buyItAgain: { displayName: 'Buy It Again', enabled: false, location: 'top' as 'top' | 'bottom' },
  /** Selects the product cell `LabelledCell` instead of `DefaultCell`. */
  enableTrelliscoProductCell: false,
  enableOutOfStockUIBehaviour: false,

  disableRecipes: true,
  enableRecipeSearch: false,

  /** Level from which a category lists its products, and not only its subcategories. */
  categoryLeveltoShowProducts: 1,
  categoryLevelToShowRecipes: 1,
  maxPaginationLinks: 5,
  /** States whose pagination is sticky. */
  stickyPagination: { 'main.shop.flyer.category': true } as Record<string, boolean>,
  overrideFlyerPreviewNotice: false,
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
  /** No effect with `disableRecipes`. */
  enableSavedRecipes: true,
  elevaate: { enabled: true, tag: '' },
  elevaateCurrencyCode: 'USD',
  defaultSort: {
    loggedIn: { flyer: 'position', search: 'rank', shop: 'score' },
    trial: { flyer: 'position', search: 'rank', shop: 'popular' },
  } as Record<'loggedIn' | 'trial', Record<Listing, string>>,
  sortOptions: {
    position: { name: 'By Default', order: 0, showIn: ['flyer'], value: 'position' },
    alpha: { name: 'By Name', order: 1, showIn: ['flyer', 'search', 'shop'], value: 'alpha' },
    rank: { name: 'By Relevance', order: 2, showIn: ['search', 'shop'], value: 'rank' },
    score: { name: 'By Recommended', order: 3, showIn: ['flyer', 'shop'], value: 'score' },
    popular: { name: 'By Popularity', order: 4, showIn: ['flyer', 'search', 'shop'], value: 'popular' },
    price_low: { name: 'Price (Low to High)', order: 5, showIn: ['flyer', 'search', 'shop'], value: 'price_low' },
    price_high: { name: 'Price (High to Low)', order: 6, showIn: ['flyer', 'search', 'shop'], value: 'price_high' },
    uom_price: { name: 'By Unit Price', order: 7, showIn: ['flyer', 'search', 'shop'], value: 'uom_price' },
  } as Record<string, SortOption>,
  productsPerPage: 60,
  facets: { allowedBrands: null as string[] | null, excludeSideFiltersByGroupDisplayName: [] as string[] },
  /** Hides the aisles of products, and sorting by aisle. */
  disableAisles: true,
  productCellCouponChance: 1,
  productCellRecoChance: 0.15,
  disableProductTileProductReco: true,
  disableRecoRating: false,
  disableUserRating: true,
  userReviews: {
    defaultSort: { order: 'desc' as 'asc' | 'desc', sort: 'SubmissionTime' as 'SubmissionTime' | 'Rating' },
    enabled: false,
    /** Device fingerprinting script for reviews. */
    fingerprintSrc: '',
    styles: {
      pdp: { icons: { iconSize: 24 }, label: {} },
      productCell: { icons: { iconSize: 14 }, label: { color: '#6f6f6f', fontSize: '10px', fontWeight: '400' } },
    },
    termsOfUseUrl: null as string | null,
  },
  /** Labels of `LabelledCell`, see `enableTrelliscoProductCell`. */
  enableTrelliscoProductCellLabels: false,
  showFeaturedLabel: false,
  showSponsoredLabel: true,
  reactProps: {
    addToCart: {
      addIcon: { order_by_each: 'icon-plus', order_by_weight: 'icon-caret-down' },
      iconAfter: { delivery: null, instore: null, pickup: null } as IntentIcons,
      iconBefore: { delivery: 'icon-cart', instore: 'icon-list', pickup: 'icon-cart' } as IntentIcons,
      variant: 'filled',
    },
    productCell: { variant: 'default' },
  },
  showSaleEndDate: true,
  /** The server sends the day after the last one. */
  hasTLSaleEndDate: false,
  enableLoyaltyPricing: true,
  /** Badge on products with an offer of these types. The settings below replace its icon by a text. */
  enableOfferBadge: true,
  enableOfferBadgeTypes: ['offer', 'coupon', 'continuity'],
  /** Text for the only offer of a product, such as "20% off". */
  enableCustomOfferBadges: false,
  enableCustomOfferInsideBMSMBadge: false,
  /** Text from the retailer's own system. */
  enableIntegrationOfferBadges: false,
  enableCustomOfferInsideBadge: true,
  /** Offer sources that the filters "has coupon", "has offer" and "on sale" are limited to. */
  hasCouponOfferSources: null as string | null,
  hasOfferOfferSources: null as string | null,
  onSaleOfferSources: null as string | null,
  /** Removes price alerts everywhere; the next setting only on product cells. */
  disablePriceAlerts: true,
  disablePriceAlertsOnProductCells: false,

  // No code reads the following settings: changing them has no effect.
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
  showShopNextCategoryPagination: false,
  forceShowProductsCategoryIds: [] as string[],
  enableUnavailableProductPDP: false,
  showOfferRibbonOnPdp: false,
  showPricingDisclaimerOnPdp: false,
  displayPriceUnitOfMeasurementAllowlist: null as string[] | null,
  regularPrice: '',
  alternateRecipesURL: false as string | false,
  elevaateId: '',
  dynamic: { pdp: { styles: { button: { fontSize: '14px' } }, variant: 'filled' } },
  priceTooltip: 'Exclusive deals for loyalty members',
};

/** Product tags: how they are displayed and filtered. */
export interface Tag {
  id: string;
  name: string;
  longName: string;
  color: string;
  backgroundColor?: string;
  /** Name of the icon without "icon-". */
  icon: string;
  fontSize?: string;
  circle?: boolean;
  /** Position in a list; 0 keeps the server's order. */
  index?: number;
  requireRegistered?: boolean;
  locations?: Partial<Record<TagLocation, boolean>>;
  overrides?: Partial<Record<TagLocation, Partial<Tag> & { mobile?: Partial<Tag> }>>;
}

export type Listing = 'flyer' | 'search' | 'shop';

export interface SortOption {
  name: string;
  order: number;
  showIn: Listing[];
  value: string;
}

export interface TextLink {
  href: string;
  text: string;
}

export type IntentIcons = Partial<Record<ShoppingIntent, string | null>>;

/** UI locations with their own tag settings. */
export type TagLocation = 'filters' | 'quickshop' | 'offers' | 'coupons' | 'productCell' | 'pdp';

/** Settings of a tag at one location. */
export type PlacedTag = Omit<Tag, 'locations' | 'overrides'>;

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
