/*
 * Describes product tags with their look, the places where they appear and what differs there,
 * next to switches for search, menus and recipes. A tag starts from its base fields; `locations`
 * says where it is used and `overrides` holds the values that differ in one place. The types for
 * sorting, listings and intent icons are declared here but used by `catalogueConfig`, so changing
 * them affects that object too.
 */
import type { ShoppingIntent } from './types';

/** Browsing and searching: tags, sorting, products, prices, reviews and recipes. */
export const firstCatalogueConfig = {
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
  enableFacetedSearchFilters: true,
  enableTLSearch: false,
  searchNavEnableFirstRedirectOnEnter: false,
  unknownAisleText: 'Unknown',
  disableCollections: false,
  waysToShop: { enabled: true },
  allowPassingCollectionIDAsQueryParams: { homepage: false, merchandisingLandingPage: false },
  categoriesMenuAdditionalLinks: { appendedLinks: [] as TextLink[], prependedLinks: [] as TextLink[] },
  buyItAgain: { displayName: 'Buy It Again', enabled: false, location: 'top' as 'top' | 'bottom' },
  enableTrelliscoProductCell: false,
  enableOutOfStockUIBehaviour: false,

  disableRecipes: true,
  enableRecipeSearch: false,
};

/** How products with an id among their tags are marked and found. */
export interface Tag {
  /**
   * Also the `value` of the older tag entries in `catalogueConfig`, where 'usa_snap_eligible',
   * 'vegetarian', 'kosher' and 'fat_free' have no counterpart.
   */
  id: string;
  /**
   * Empty for 'vegetarian', 'kosher' and 'fat_free', which have no `locations` either. Give such a
   * tag a text before giving it a place that shows names.
   */
  name: string;
  longName: string;
  color: string;
  backgroundColor?: string;
  /** Name of the icon without "icon-". */
  icon: string;
  /**
   * A string that includes its unit, such as '22px'.
   */
  fontSize?: string;
  /**
   * Written only as false, in the `filters` overrides of two tags. Elsewhere it is undefined, and
   * a plain truth test can't tell the two apart.
   */
  circle?: boolean;
  /** The place that it takes in a list; 0 leaves it where it stands. */
  index?: number;
  requireRegistered?: boolean;
  /**
   * A place that is left out reads as undefined, and a tag may lack the whole object, so check for
   * it before looking up a place.
   */
  locations?: Partial<Record<TagLocation, boolean>>;
  /**
   * For 'purchased', `quickshop` gives a font size of '36px' and its nested `mobile` part '25px',
   * while `filters` gives '22px'. 'gluten_free' gets index 1 in `quickshop` only.
   */
  overrides?: Partial<Record<TagLocation, Partial<Tag> & { mobile?: Partial<Tag> }>>;
}

/**
 * A new member needs a default in both halves of `defaultSort` and a place in the `showIn` lists.
 * The assertions there keep the compiler from reporting a forgotten one.
 */
export type Listing = 'flyer' | 'search' | 'shop';

export interface SortOption {
  name: string;
  order: number;
  /**
   * 'position' is limited to 'flyer', so it can't serve as the default for 'search' or 'shop'.
   */
  showIn: Listing[];
  /**
   * Repeats the option's key in `sortOptions`; keep the two equal, because `defaultSort` refers to
   * options by this string.
   */
  value: string;
}

export interface TextLink {
  href: string;
  text: string;
}

/**
 * Null states that there is no icon, while a missing intent reads as undefined. Unlike `Tag.icon`,
 * these names include the "icon-" prefix.
 */
export type IntentIcons = Partial<Record<ShoppingIntent, string | null>>;

/** Places that draw tags in a way of their own. */
export type TagLocation = 'filters' | 'quickshop' | 'offers' | 'coupons' | 'productCell' | 'pdp';

/** A tag as one place draws it. */
export type PlacedTag = Omit<Tag, 'locations' | 'overrides'>;
