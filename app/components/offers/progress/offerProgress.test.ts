/*
 * Runs `createProgressView` over a table of offers and compares the label, fill percentage and
 * class names it returns. Each row sets just the values that matter to it, and the test callback
 * fills in the rest, such as no rewards, no completions and no coupon. The callback builds the
 * offer and its progress data from the row. The labels come from the real `lang` service and the
 * real texts, so a changed wording breaks these cases too.
 */
import { expect, test } from 'vitest';
import type { Offer, OfferCondition } from '../../../shared/records/offer';
import { createServices } from '../../../shell/start';
import type { OfferData } from '../offersService';
import { createProgressView } from './offerProgress';

/**
 * Shared by the rows, because it serves just to fill the placeholders in the texts.
 */
const { lang } = createServices();

interface Case {
  what: string;
  condition: OfferCondition;
  /** Current and maximum value. */
  reached: [number | string, number | string];
  /**
   * Current and maximum number of reward items. Without it both are 0, so no reward is missing.
   */
  gifts?: [number, number];
  count?: number;
  /**
   * Any value makes the offer a coupon. Only 'clipped' is passed on as clipped.
   */
  coupon?: 'clipped' | 'unclipped';
  /**
   * With two or more entries, their quantities replace the maximum in `reached`.
   */
  additional_cdns?: OfferCondition[];
  /**
   * A row without a class name expects an empty one.
   */
  shows: [label: string, fill: number, className?: string];
}

const cart: OfferCondition = { type: 'cart', cart: { min_spend: 35.99 } };
const productCondition: OfferCondition = { type: 'products', products: { quantity: 3 } };

// In "several parts" the quantities 3 and 1 add up to 4 and the maximum of 1 is ignored, so 1
// reached item leaves 3 missing and fills 25 percent. In "an offer completed twice" the count wins
// over the 1 of 3 reached items, so the bar is full.
test.each<Case>([
  // The required amount is truncated to whole dollars.
  {
    what: 'an amount',
    condition: cart,
    reached: ['12.50', '35.99'],
    shows: ['Spend $22.50 more to complete this offer', 35],
  },
  {
    what: 'a quantity',
    condition: productCondition,
    reached: [2, 3],
    shows: ['Add 1 more item  to qualify for this offer', 66],
  },
  {
    what: 'a weight',
    condition: { type: 'products', products: { quantity: 3, min_weight: 2, uom: 'lb' } },
    reached: [0, 3],
    shows: ['Add 3 more items (2lb) to qualify for this offer', 0],
  },
  {
    what: 'an amount in a category',
    condition: { type: 'categories', categories: { quantity: 1, min_spend: 30 } },
    reached: ['11.25', '30.00'],
    shows: ['Spend $18.75 more to qualify for this offer', 37],
  },
  {
    what: 'an empty collection',
    condition: { type: 'collection', collection: { quantity: 2, collection: { id: 5 } } },
    reached: [0, 2],
    shows: ['Add item(s) to qualify for this order', 0],
  },
  {
    what: 'several parts',
    condition: productCondition,
    reached: [1, 1],
    additional_cdns: [productCondition, { type: 'products', products: { quantity: 1 } }],
    shows: ['Add 3 more items  to qualify for this offer', 25],
  },
  {
    what: 'one reward item',
    condition: productCondition,
    reached: [3, 3],
    gifts: [0, 1],
    shows: ['Add item to redeem this offer!', 100, 'conditional'],
  },
  {
    what: 'two reward items',
    condition: productCondition,
    reached: [3, 3],
    gifts: [0, 2],
    shows: ['Add 2 items to redeem this offer!', 100, 'conditional'],
  },
  {
    what: 'a completed offer',
    condition: cart,
    reached: ['40.00', '35.99'],
    count: 1,
    shows: ['Offer Completed ', 100, 'completed'],
  },
  {
    what: 'an offer completed twice',
    condition: productCondition,
    reached: [1, 3],
    count: 2,
    shows: ['Offer Completed 2 times', 100, 'completed'],
  },
  {
    what: 'an unclipped coupon',
    condition: productCondition,
    reached: [3, 3],
    count: 1,
    coupon: 'unclipped',
    shows: ['Clip coupon to redeem this offer!', 100, 'completed coupon-incomplete'],
  },
  {
    what: 'a clipped coupon',
    condition: productCondition,
    reached: [3, 3],
    count: 1,
    coupon: 'clipped',
    shows: ['Offer Completed ', 100, 'completed'],
  },
])(
  '`createProgressView` describes $what',
  ({ condition, reached, gifts = [0, 0], count = 0, coupon, additional_cdns, shows }) => {
    const offer = { condition, additional_cdns, offer_type: coupon ? 'coupon' : 'offer' } as Offer;
    const data: OfferData = {
      id: 1,
      offer,
      condition: { type: condition.type, current_value: reached[0], max_value: reached[1] },
      reward: { type: 'discount', current_value: gifts[0], max_value: gifts[1] },
      completion_count: count,
    };
    const { label, fill, className } = createProgressView(data, coupon === 'clipped', lang);
    // Appending an empty string and cutting to three entries supplies the default class name for
    // short rows and leaves rows of three unchanged.
    expect([label, fill, className]).toEqual([...shows, ''].slice(0, 3));
  },
);
