/*
 * Collects the default settings for browsing, search, prices, reviews and recipes in one plain
 * object, with no logic of its own. Sorting spans two settings: `defaultSort` picks an option by
 * login state and listing, and that string must be a key of `sortOptions` whose `showIn` contains
 * the listing. A logged-in shopper in `shop` gets 'score', for example, and `score` lists 'shop'.
 * Tags and collection links are typed by `as` assertions, which accept an entry that lacks a
 * required field, so a successful compile doesn't prove an entry complete. The import brings in
 * types only and leaves no dependency at run time.
 */
import type { IntentIcons, Listing, SortOption } from './first/catalogue';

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
  disableAisles: true,
  dynamic: { pdp: { styles: { button: { fontSize: '14px' } }, variant: 'filled' } },
  productCellCouponChance: 1,
  productCellRecoChance: 0.15,
  disableProductTileProductReco: true,
  disableRecoRating: false,
  disableUserRating: true,
  userReviews: {
    defaultSort: { order: 'desc' as 'asc' | 'desc', sort: 'SubmissionTime' as 'SubmissionTime' | 'Rating' },
    enabled: false,
    styles: {
      pdp: { icons: { iconSize: 24 }, label: {} },
      productCell: { icons: { iconSize: 14 }, label: { color: '#6f6f6f', fontSize: '10px', fontWeight: '400' } },
    },
    termsOfUseUrl: null as string | null,
  },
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
  hasTLSaleEndDate: false,
  enableLoyaltyPricing: true,
  priceTooltip: 'Exclusive deals for loyalty members',
  enableOfferBadge: true,
  enableOfferBadgeTypes: ['offer', 'coupon', 'continuity'],
  enableCustomOfferBadges: false,
  enableCustomOfferInsideBMSMBadge: false,
  enableIntegrationOfferBadges: false,
  enableCustomOfferInsideBadge: true,
  hasCouponOfferSources: null as string | null,
  hasOfferOfferSources: null as string | null,
  onSaleOfferSources: null as string | null,
  disablePriceAlerts: true,
  disablePriceAlertsOnProductCells: false,
};

/**
 * Entry of `coreTags`, `customTags` and `customTagsFaceted`. It is a flatter form than `Tag` in
 * `first/catalogue.ts`: it has no colour, icon or per-place overrides, so a tag described in both
 * forms has to be changed in both.
 */
interface OldTag {
  name: string;
  /**
   * Fuller wording, such as 'Organic Products' beside the name 'Organic'. The loyalty tag uses the
   * same text for both, so the two need not differ.
   */
  longName: string;
  /**
   * Identifies the tag and equals the `id` of its `Tag` counterpart, as with 'gluten_free'.
   * `loyaltyTags` repeats 'loyalty_deal', so renaming that value means editing both settings here
   * as well as the other form.
   */
  value: string;
  /**
   * Set for 'gluten_free' alone, to 1. The other tags leave it undefined rather than 0, so
   * arithmetic or sorting on it needs a fallback first.
   */
  index?: number;
  /**
   * True for 'purchased' alone, since previous purchases presuppose a known shopper. Elsewhere it
   * is undefined, which a plain truth test treats like false.
   */
  requireRegistered?: boolean;
}

/**
 * Link to a product collection, used by both lists of `shopCollections` and by `waysToShopLinks`,
 * which starts out empty.
 */
interface CollectionLink {
  name: string;
  /**
   * Dotted name of a state of the shop, such as 'main.shop.flyer.collection', not a URL.
   */
  state: string;
  /**
   * Values handed over with the state. Both links name their collection in `collection_id` and set
   * `page` and `tags` explicitly to null, which is different from leaving the keys out. The keys
   * are not checked by the compiler, so a misspelt one goes unnoticed.
   */
  params?: Record<string, unknown>;
  /**
   * The flags are phrased as reasons to hide, so a link that omits them, like 'most_frequent', has
   * no such restriction. The 'specials' link sets both.
   */
  hideWhenInEcomLight?: boolean;
  hideWhenPreviewing?: boolean;
}
