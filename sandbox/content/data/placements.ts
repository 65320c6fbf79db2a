/*
 * Holds the banners and tiles of the shop as seeds, grouped by the slot that they appear in. Small
 * helpers build the links to categories and collections, and named color pairs are reused across
 * the seeds. Content for two slots is either copied under a new id or, for the header banners,
 * shared by the assignments at the end. Links hold their ids as plain values, so a wrong id
 * compiles; the placement test catches it for products, offers and collections, but not for URLs.
 */
import type { PlacementTarget } from '../../../app/shared/records/placement';

/**
 * The seeds come in two kinds, which the type doesn't enforce: pictures have `icons` and `colors`,
 * while seeds with `isText` have neither, nor a `line`.
 */
export interface PlacementSeed {
  /** `null`: clicks are not reported. */
  id: number | null;
  /**
   * A label to tell seeds apart, separate from the `headline`: seed 28 is named 'Card specials'
   * but reads 'Halcyon Specials'. It needn't be unique, as 'Fresh start' is the name of 11, 25 and
   * 51.
   */
  name: string;
  /** Text of the image, or of the banner if `isText`. */
  headline: string;
  line?: string;
  /**
   * One string of emoji, not a list. An emoji can consist of several code points, such as the 🏷️
   * with its variation selector, so splitting the string by character would break it.
   */
  icons?: string;
  /**
   * Exactly two colors. The pairs below go from the lighter to the darker one.
   */
  colors?: [string, string];
  isText?: boolean;
  /**
   * `dismissOnClick` is added to the shared target type just for seeds. The banner with the
   * opening hours sets it.
   */
  target?: PlacementTarget & { dismissOnClick?: boolean };
}

/**
 * The path has no prefix such as "outside:", so it stays within the shop: '15' gives
 * '/shop/categories/15'.
 */
const categoryLink = (id: string): PlacementTarget => ({ type: 'url', url: `/shop/categories/${id}` });
/**
 * The name is passed in, not looked up, so it has to be kept equal to that of the collection seed.
 * The id may be a number or a string, because collections are found by the string form: 1 and '1'
 * lead to the same one.
 */
const collectionLink = (id: number | string, name: string): PlacementTarget => ({
  type: 'collection',
  collection: { id, name },
});

/**
 * The type annotation is needed here and on the pairs below. Without it the array would be
 * inferred as `string[]`, which doesn't fit the pair that `colors` expects.
 */
const MINT: [string, string] = ['#d9f2e3', '#8fd3b0'];
const SUN: [string, string] = ['#fff0c9', '#ffc861'];
const ROSE: [string, string] = ['#ffe3e3', '#f7a8a0'];
const SKY: [string, string] = ['#dcefff', '#8cc1ee'];
const PLUM: [string, string] = ['#ece2fb', '#b79be8'];
const SAND: [string, string] = ['#f6ecdc', '#dcbf93'];

/**
 * Stands outside the table because the mobile slot copies it with id 2: a new text reaches both
 * slots while the ids stay distinct. Featured collections ask for the banner at position 0 of
 * these two slots, so a seed placed before this one would shift what that position means.
 */
const hero: PlacementSeed = {
  id: 1,
  name: 'New Year: fresh start',
  headline: 'Happy New Year!',
  line: 'A fresh start, from salad to soup',
  icons: '🥗🍊🥦🍋',
  colors: MINT,
  target: collectionLink(2, 'Fresh Start to the Year'),
};

/**
 * Copied for the mobile slot with id 31, in the same way as the hero. The copy is shallow: both
 * seeds share one `target` object and one pair of colors, so changing either in place would affect
 * both.
 */
const confirmation: PlacementSeed = {
  id: 30,
  name: 'After the order: rewards',
  headline: 'Thank you!',
  line: 'See which coupons wait for your next order',
  icons: '🎁✨',
  colors: PLUM,
  target: { type: 'url', url: '/shop/coupons' },
};

/** By slot. In URLs, "outside:" is replaced with the origin of the external services, "films:" with the video site. */
export const placementSeeds: Record<string, PlacementSeed[]> = {
  homepage_hero: [hero],
  mobile_homepage_hero: [{ ...hero, id: 2 }],
  /** The storefront shows only the first three. */
  homepage_banners: [
    {
      id: 3,
      name: 'Weekly ad',
      headline: 'This week’s deals',
      line: 'New every Wednesday',
      icons: '🏷️🥑🍓',
      colors: ROSE,
      target: { type: 'url', url: '/shop/flyer' },
    },
    {
      id: 4,
      name: 'Cakes to order',
      headline: 'Write it in icing',
      line: 'Cakes made to order',
      icons: '🎂🧁',
      colors: PLUM,
      target: { type: 'product', product: { id: 421, description: 'Celebration Cake' } },
    },
    {
      id: 5,
      name: 'Spend 35, save 5',
      headline: 'Spend $35, save $5',
      line: 'Counts by itself',
      icons: '🛒🪙',
      colors: SUN,
      target: { type: 'offer', offer: { id: 502 } },
    },
    {
      id: 6,
      name: 'Fruit',
      headline: 'Ripe today',
      icons: '🍌🍐',
      colors: SAND,
      target: categoryLink('1'),
    },
  ],
  homepage_collections: [
    {
      id: 10,
      name: 'Top deals',
      headline: 'Top Deals For You',
      icons: '🏷️',
      colors: ROSE,
      target: collectionLink('specials', 'Top Deals For You'),
    },
    {
      id: 11,
      name: 'Fresh start',
      headline: 'Fresh Start',
      icons: '🥗',
      colors: MINT,
      target: collectionLink(2, 'Fresh Start to the Year'),
    },
    {
      id: 12,
      name: 'Soup weather',
      headline: 'Soup Weather',
      icons: '🍲',
      colors: SUN,
      target: collectionLink(3, 'Soup Weather'),
    },
    {
      id: 13,
      name: 'Game day',
      headline: 'Game Day',
      icons: '🍿',
      colors: SKY,
      target: collectionLink(5, 'Game Day Snacks'),
    },
    {
      id: 14,
      name: 'Favorites',
      headline: 'Your Favorites',
      icons: '💚',
      colors: MINT,
      target: collectionLink('1', 'Your Favorites'),
    },
  ],
  catalog_banners: [
    {
      id: 20,
      name: 'Catalog: pets',
      headline: 'For good dogs',
      line: 'And difficult cats',
      icons: '🐶🐱',
      colors: SAND,
      target: categoryLink('15'),
    },
    {
      id: 21,
      name: 'Catalog: gift cards',
      headline: 'Gift cards',
      line: 'For everybody who eats',
      icons: '🎁',
      colors: PLUM,
      target: { type: 'url', url: 'outside:/pages/gift-cards', openIn: 'new_tab' },
    },
    {
      id: null,
      name: 'Catalog: our kitchens',
      headline: 'Watch: our kitchens',
      line: 'Two minutes behind the scenes',
      icons: '🎬🍳',
      colors: SKY,
      target: { type: 'url', url: 'films:/watch?v=kitchens' },
    },
  ],
  catalog_collections: [
    {
      id: 22,
      name: 'Dinner tonight',
      headline: 'Dinner Tonight',
      icons: '🍝🥘',
      colors: ROSE,
      target: collectionLink(6, 'Dinner Tonight'),
    },
    {
      id: 23,
      name: 'Breakfast',
      headline: 'Breakfast in Bed',
      icons: '🥐☕',
      colors: SUN,
      target: collectionLink(7, 'Breakfast in Bed'),
    },
    {
      id: 24,
      name: 'Organic',
      headline: 'Organic, Everyday',
      icons: '🥬🥕',
      colors: MINT,
      target: collectionLink(4, 'Organic, Everyday'),
    },
  ],
  shop_collections: [
    {
      id: 25,
      name: 'Fresh start',
      headline: 'Fresh Start',
      icons: '🥗🍊',
      colors: MINT,
      target: collectionLink(2, 'Fresh Start to the Year'),
    },
    {
      id: 26,
      name: 'Soup weather',
      headline: 'Soup Weather',
      icons: '🍲🥕',
      colors: SUN,
      target: collectionLink(3, 'Soup Weather'),
    },
    {
      id: 27,
      name: 'Bubbles',
      headline: 'Bubbles & Toasts',
      icons: '🥂🎉',
      colors: PLUM,
      target: collectionLink(9, 'Bubbles & Toasts'),
    },
    {
      id: 28,
      name: 'Card specials',
      headline: 'Halcyon Specials',
      icons: '⭐💳',
      colors: SKY,
      target: collectionLink(8, 'Halcyon Specials'),
    },
    {
      id: 29,
      name: 'Dinner tonight',
      headline: 'Dinner Tonight',
      icons: '🍝🥘',
      colors: ROSE,
      target: collectionLink(6, 'Dinner Tonight'),
    },
  ],
  featured_department: [
    {
      id: 40,
      name: 'In Season: New Year',
      headline: 'In season',
      line: 'New Year, new pantry',
      icons: '🎆🥗',
      colors: MINT,
      target: { type: 'collection', collection_list: [2, 9, 3] },
    },
  ],
  list: [
    {
      id: 60,
      name: 'In lists: recipes for the week',
      headline: 'Dinner, solved',
      line: 'See what is ready to eat',
      icons: '🍝',
      colors: SUN,
      target: collectionLink(6, 'Dinner Tonight'),
    },
  ],
  header_banner: [
    {
      id: 50,
      name: 'Opening hours',
      headline: 'Happy New Year! Our stores open at 10 am on January 1.',
      isText: true,
      target: { type: 'url', url: '/shop/categories', dismissOnClick: true },
    },
    {
      id: 51,
      name: 'Fresh start',
      headline: 'The year begins with greens. Shop the collection.',
      isText: true,
      target: collectionLink(2, 'Fresh Start to the Year'),
    },
    {
      id: 53,
      name: 'Rewards',
      headline: 'Points on every order, all January.',
      isText: true,
      target: { type: 'url', url: 'outside:/pages/farms', openIn: 'new_tab' },
    },
  ],
  free_delivery_header_banner: [
    {
      id: 52,
      name: 'Free delivery',
      headline: 'Your first delivery is on us.',
      isText: true,
      target: { type: 'url', url: '/shop/categories' },
    },
  ],
  order_confirmation: [confirmation],
  mobile_order_confirmation: [{ ...confirmation, id: 31 }],
  external_pages: [
    {
      id: 7,
      name: 'Our farms',
      headline: 'Our farms',
      icons: '🚜',
      colors: SAND,
      target: { type: 'url', url: 'outside:/pages/farms' },
    },
  ],
};

// Both slots refer to one array, so a change in place shows in both, and the seeds keep the same
// ids, unlike the copied hero. Code that walks through all slots meets these seeds twice. The
// fallback satisfies type checks that treat a lookup by key as possibly undefined; `header_banner`
// is defined above, so it isn't taken.
placementSeeds.mobile_header_banner = placementSeeds.header_banner ?? [];
// Shared in the same way. The slot holds seed 52 alone, so the ordinary header banners are not
// part of it.
placementSeeds.free_delivery_mobile_header_banner = placementSeeds.free_delivery_header_banner ?? [];
