/** Goods of a category or brand, or with these words in their names. */
export interface Target {
  category?: string;
  brand?: string;
  named?: string;
}

/** "$1 off", "20% off", "for $2", "free" or "50 points" */
type Benefit = `$${number} off` | `${number}% off` | `for $${number}` | 'free' | `${number} points`;

/**
 * An entry has a condition and a benefit. In the table the condition is either `buy` with `of`, or
 * `spend`, and no entry uses both. The benefit in `get` applies to the goods bought, to the cart,
 * or to other goods if `gift` is set.
 */
export interface OfferSeed {
  id: number;
  /**
   * May contain <b> tags, which would be visible if the name were shown as plain text.
   */
  name: string;
  description: string;
  /**
   * Offers 501 to 506 leave it out; the coupons and continuity programs state theirs.
   */
  type?: 'offer' | 'coupon' | 'continuity';
  /** Buy so many of these… */
  buy?: number;
  /**
   * Set wherever `buy` is set, since a quantity alone doesn't say which goods count.
   */
  of?: Target;
  /** …and of these too, in an offer of two parts; or a cart of so many dollars. */
  and?: Target;
  /**
   * In dollars, not cents: 35 stands for $35.
   */
  spend?: number;
  /** What the goods then cost less, or so many others, or the whole cart. */
  get: Benefit;
  /**
   * Goes with the benefit 'free' in each entry that has it. The gift may come from the same goods
   * as the purchase, as in 606, where three yogurts earn one more yogurt.
   */
  gift?: { quantity: number; of: Target };
  /** How often it counts in one cart, and for one shopper. */
  limit?: number;
  /**
   * Set for 601 and 605, both at 1, next to a `limit` of 1.
   */
  limitEach?: number;
  /**
   * Can be `false` or absent, but never `true`. A plain truthiness test can't tell these two
   * apart, so compare with `false`.
   */
  hasDetails?: false;
  /**
   * Absent for all but coupon 609.
   */
  source?: 'trellisco';
  /**
   * The description of 650 repeats its code by hand, so change both together.
   */
  code?: string;
  /** Weeks from now. */
  weeks?: number;
}

/**
 * Ids are unique and grouped by type: 501 and up for offers, 601 and up for coupons, 701 and up
 * for continuity programs. For goods, a dollar amount in `get` is per item, as the names show: 602
 * says "Save $2 on 2 tubs" and has '$1 off', and 609 reaches its $3 with 2 × $1.5. In 505 the
 * pasta and the sauce each take $0.75, which makes the $1.50 of the name. With `spend`, the amount
 * is for the cart as a whole, so 502 takes $5 off once.
 */
export const offerSeeds: OfferSeed[] = [
  {
    id: 501,
    name: 'Buy <b>2</b> frozen pizzas, save $1 on each',
    description: 'Mix all toppings as you like.',
    buy: 2,
    of: { named: 'pizza', brand: 'Nonna Belluzi' },
    get: '$1 off',
    limit: 3,
  },
  {
    id: 502,
    name: 'Spend $35, get <b>$5</b> off your cart',
    description: 'Before taxes and fees. Alcohol counts, too.',
    spend: 35,
    get: '$5 off',
    limit: 1,
  },
  {
    id: 503,
    name: 'Buy 2 bags of chips, get salsa <b>free</b>',
    description: 'Any chips of the two brands, any salsa.',
    buy: 2,
    of: { category: 'Chips & Popcorn' },
    get: 'free',
    gift: { quantity: 1, of: { named: 'salsa' } },
    limit: 2,
  },
  {
    id: 504,
    name: 'All Fernlight care: 20% off',
    description: 'Shampoo, conditioner, wash and soap.',
    buy: 1,
    of: { brand: 'Fernlight' },
    get: '20% off',
    hasDetails: false,
  },
  {
    id: 505,
    name: 'Pasta night: pasta and sauce together save <b>$1.50</b>',
    description: 'One packet of pasta and one jar of sauce, from the same pantry shelf.',
    buy: 1,
    of: { category: 'Pasta' },
    and: { named: 'pasta sauce' },
    get: '$0.75 off',
    limit: 2,
  },
  {
    id: 506,
    name: 'Earn <b>50 points</b> with any granola',
    description: 'Points are added after your order is complete.',
    buy: 1,
    of: { named: 'granola' },
    get: '50 points',
  },
  {
    id: 601,
    name: 'Save <b>$1</b> on any cereal',
    description: 'Breakfast pays off. One box of any size.',
    type: 'coupon',
    buy: 1,
    of: { category: 'Cereal & Oatmeal' },
    get: '$1 off',
    limit: 1,
    limitEach: 1,
  },
  {
    id: 602,
    name: 'Save $2 on 2 tubs of ice cream',
    description: 'Any flavor, any size.',
    type: 'coupon',
    buy: 2,
    of: { category: 'Ice Cream & Treats' },
    get: '$1 off',
    limit: 1,
  },
  {
    id: 603,
    name: '25% off ground coffee and beans',
    description: 'Every roast.',
    type: 'coupon',
    buy: 1,
    of: { category: 'Coffee' },
    get: '25% off',
    limit: 2,
  },
  {
    id: 604,
    name: 'A dozen large eggs for <b>$1.99</b>',
    description: 'While they last.',
    type: 'coupon',
    buy: 1,
    of: { named: 'large eggs' },
    get: 'for $1.99',
    limit: 1,
    weeks: 1,
  },
  {
    id: 605,
    name: '$10 off when you spend $100',
    description: 'For the big shop.',
    type: 'coupon',
    spend: 100,
    get: '$10 off',
    limit: 1,
    limitEach: 1,
    weeks: 4,
  },
  {
    id: 606,
    name: 'Buy 3 yogurts, get 1 free',
    description: 'All flavors of the small tub.',
    type: 'coupon',
    buy: 3,
    of: { category: 'Yogurt' },
    get: 'free',
    gift: { quantity: 1, of: { category: 'Yogurt' } },
    limit: 2,
  },
  {
    id: 607,
    name: '$2 off diapers',
    description: 'All sizes.',
    type: 'coupon',
    buy: 1,
    of: { named: 'diapers' },
    get: '$2 off',
    limit: 2,
    weeks: 3,
  },
  {
    id: 608,
    name: '15% off everything from Wagtail & Co',
    description: 'Your dog has asked us to tell you.',
    type: 'coupon',
    buy: 1,
    of: { brand: 'Wagtail & Co' },
    get: '15% off',
  },
  {
    id: 609,
    name: 'Online only: $3 off paper goods',
    description: 'For orders through the hosted checkout.',
    type: 'coupon',
    buy: 2,
    of: { brand: 'Linnet' },
    get: '$1.5 off',
    limit: 1,
    source: 'trellisco',
  },
  {
    id: 610,
    name: 'Save $1 on salad kits',
    description: 'Washed, chopped, dressed.',
    type: 'coupon',
    buy: 1,
    of: { named: 'salad kit' },
    get: '$1 off',
    limit: 4,
  },
  {
    id: 650,
    name: 'Welcome: $5 off',
    description: 'With the code WELCOME5, for carts of $20 and more.',
    type: 'coupon',
    spend: 20,
    get: '$5 off',
    limit: 1,
    code: 'WELCOME5',
    weeks: 26,
  },
  {
    id: 701,
    name: 'Coffee card: buy 10, get one free',
    description: 'Every bag of coffee is a stamp.',
    type: 'continuity',
    buy: 10,
    of: { category: 'Coffee' },
    get: 'free',
    gift: { quantity: 1, of: { category: 'Coffee' } },
    weeks: 12,
  },
  {
    id: 702,
    name: 'Spend $250 by spring, get $15 back',
    description: 'Everything but alcohol and gift cards counts.',
    type: 'continuity',
    spend: 250,
    get: '$15 off',
    weeks: 12,
  },
];
