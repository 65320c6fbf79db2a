import { coupons } from './coupons';

/** Selects products. All given conditions have to match. */
export interface Target {
  category?: string | string[];
  brand?: string;
  nameIncludes?: string;
}

type Benefit = `$${number} off` | `${number}% off` | `for $${number}` | 'free' | `${number} points`;

export interface OfferSeed {
  id: number;
  name: string;
  description?: string;
  type?: 'offer' | 'coupon' | 'continuity';
  /** Required quantity of each target. */
  buy?: number;
  target?: Target;
  /** For offers that need two different products. */
  secondTarget?: Target;
  /** Minimum spend in dollars, on the target products or the whole cart. */
  spend?: number;
  /** Applies to `gift` if there is one, else to the target products, or to the whole cart if there is no target. */
  reward: Benefit;
  gift?: { quantity: number; target: Target };
  /** Maximum number of uses per cart. */
  limit?: number;
  /** Maximum number of uses per shopper. */
  limitEach?: number;
  hasDetails?: false;
  source?: 'trellisco';
  code?: string;
  /** Id of the stamp card whose reward this is. */
  earnedBy?: number;
  /** Number of weeks that the offer stays valid after the current one. */
  weeks?: number;
}

export const offerSeeds: OfferSeed[] = [
  {
    id: 501,
    name: 'Buy <b>2</b> frozen pizzas, save $1 on each',
    description: 'Mix all toppings as you like.',
    buy: 2,
    target: { nameIncludes: 'pizza', brand: 'Nonna Belluzi' },
    reward: '$1 off',
    limit: 3,
  },
  {
    id: 502,
    name: 'Spend $35, get <b>$5</b> off your cart',
    description: 'Before taxes and fees. Alcohol counts, too.',
    spend: 35,
    reward: '$5 off',
    limit: 1,
  },
  {
    id: 503,
    name: 'Buy 2 bags of chips, get salsa <b>free</b>',
    description: 'Any chips of the two brands, any salsa.',
    buy: 2,
    target: { category: 'Chips & Popcorn' },
    reward: 'free',
    gift: { quantity: 1, target: { nameIncludes: 'salsa' } },
    limit: 2,
  },
  {
    id: 504,
    name: 'All Fernlight care: 20% off',
    description: 'Shampoo, conditioner, wash and soap.',
    target: { brand: 'Fernlight' },
    reward: '20% off',
    hasDetails: false,
  },
  {
    id: 505,
    name: 'Pasta night: pasta and sauce together save <b>$1.50</b>',
    description: 'One packet of pasta and one jar of sauce, from the same pantry shelf.',
    target: { category: 'Pasta' },
    secondTarget: { nameIncludes: 'pasta sauce' },
    reward: '$0.75 off',
    limit: 2,
  },
  {
    id: 506,
    name: 'Earn <b>50 points</b> with any granola',
    description: 'Points are added after your order is complete.',
    target: { nameIncludes: 'granola' },
    reward: '50 points',
  },
  {
    id: 507,
    name: 'Party time: 3 supplies for the price of 2',
    buy: 2,
    target: { brand: 'Hullabaloo' },
    reward: 'free',
    gift: { quantity: 1, target: { brand: 'Hullabaloo' } },
  },
  {
    id: 508,
    name: 'Any potted plant for <b>$5</b>',
    description: 'Water it on Sundays.',
    target: { nameIncludes: 'potted' },
    reward: 'for $5',
    limit: 2,
  },
  {
    id: 650,
    name: 'Welcome: $5 off',
    description: 'With the code WELCOME5, for carts of $20 and more.',
    spend: 20,
    reward: '$5 off',
    limit: 1,
    code: 'WELCOME5',
    weeks: 26,
  },
  ...coupons.map((coupon): OfferSeed => ({ ...coupon, type: 'coupon' })),
  {
    id: 701,
    name: 'Coffee card: buy 10, get one free',
    description: 'Every bag of coffee is a stamp.',
    type: 'continuity',
    buy: 10,
    target: { category: 'Coffee' },
    reward: 'free',
    gift: { quantity: 1, target: { category: 'Coffee' } },
    weeks: 12,
  },
  {
    id: 702,
    name: 'Spend $250 by spring, get $15 back',
    description: 'All that you order counts.',
    type: 'continuity',
    spend: 250,
    reward: '$15 off',
    weeks: 12,
  },
  {
    id: 703,
    name: 'Pet club: 14 cans of food, one bag of biscuits free',
    type: 'continuity',
    buy: 14,
    target: { nameIncludes: 'wet' },
    reward: 'free',
    gift: { quantity: 1, target: { nameIncludes: 'dog biscuits' } },
    weeks: 20,
  },
  {
    id: 751,
    name: 'Your coffee card is full: one bag is free',
    type: 'coupon',
    target: { category: 'Coffee' },
    reward: 'free',
    limit: 1,
    earnedBy: 701,
    weeks: 12,
  },
  {
    id: 752,
    name: 'You have spent $250: here are $15',
    type: 'coupon',
    spend: 15,
    reward: '$15 off',
    limit: 1,
    earnedBy: 702,
    weeks: 12,
  },
  {
    id: 753,
    name: 'A bag of biscuits for your dog, from the pet club',
    type: 'coupon',
    target: { nameIncludes: 'dog biscuits' },
    reward: 'free',
    limit: 1,
    earnedBy: 703,
    weeks: 20,
  },
];
