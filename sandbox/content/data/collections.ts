/*
 * Defines the collections of the sandbox shop as plain data. A seed picks its products in one of
 * three ways: from the shopper's purchases, by targets, or, with neither, from the entire catalog.
 * Tags then narrow that choice. The flags for featured and sponsored content change what else the
 * response contains, not which products belong to the collection.
 */
import type { Target } from '../../products/data/offers';

/**
 * Leaving out `targets` differs from giving an empty array: the first means the whole catalog, the
 * second no products. If `isPersonal` is set, `targets` isn't consulted.
 */
export interface CollectionSeed {
  /** Some are names from the storefront's configuration. */
  id: number | string;
  /**
   * Placements that link to a collection repeat this name as text, so a new name has to be entered
   * there too.
   */
  name: string;
  description?: string;
  /** Products of these targets, alternating. All products by default. */
  targets?: Target[];
  /** Only products with all of these tags. */
  tags?: string[];
  /** Contains the shopper's past purchases. */
  isPersonal?: boolean;
  /** Has its own banner instead of the page header. */
  isFeatured?: boolean;
  /** Contains three sponsored products. */
  hasSponsoredProducts?: boolean;
}

/**
 * Ids must differ even as strings: 1 and '1' would share a key in the lookup, and the later seed
 * would win. Placements refer to these ids, so removing a seed can leave a link without its
 * collection. The order of `targets` shapes the order of the products: collection 6 takes one from
 * 'Ready to Eat', then one from 'Pizza & Meals', and so on.
 */
export const collectionSeeds: CollectionSeed[] = [
  { id: 'specials', name: 'Top Deals For You', tags: ['on_sale'] },
  { id: 'most_frequent', name: 'Buy It Again', isPersonal: true },
  { id: 1, name: 'Your Favorites', isPersonal: true },
  {
    id: 2,
    name: 'Fresh Start to the Year',
    description: 'Greens, grains and good intentions.',
    targets: [
      { category: 'Salad & Greens' },
      { category: 'Yogurt' },
      { category: 'Citrus' },
      { category: 'Rice & Grains' },
      { category: 'Tea' },
    ],
    isFeatured: true,
  },
  {
    id: 3,
    name: 'Soup Weather',
    description: 'Everything for a pot that lasts two days.',
    targets: [
      { nameIncludes: 'soup' },
      { nameIncludes: 'broth' },
      { category: 'Roots & Onions' },
      { nameIncludes: 'baguette' },
      { nameIncludes: 'beans' },
    ],
  },
  { id: 4, name: 'Organic, Everyday', tags: ['organic'], hasSponsoredProducts: true },
  {
    id: 5,
    name: 'Game Day Snacks',
    targets: [
      { category: 'Chips & Popcorn' },
      { nameIncludes: 'salsa' },
      { nameIncludes: 'wings' },
      { nameIncludes: 'guacamole' },
      { nameIncludes: 'pizza' },
    ],
  },
  { id: 6, name: 'Dinner Tonight', targets: [{ category: 'Ready to Eat' }, { category: 'Pizza & Meals' }] },
  {
    id: 7,
    name: 'Breakfast in Bed',
    targets: [{ category: 'Breakfast & Spreads' }, { nameIncludes: 'croissant' }, { category: 'Coffee' }],
  },
  { id: 8, name: 'Halcyon Specials', tags: ['loyalty_deal'] },
  {
    id: 9,
    name: 'Bubbles & Toasts',
    targets: [{ nameIncludes: 'sparkling' }, { nameIncludes: 'juice' }, { category: 'Party Supplies' }],
  },
];
