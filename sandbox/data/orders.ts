/*
 * Holds the seeds of orders and receipts. Orders come from three groups: written ones for special
 * cases, a generated weekly series and one very long order. Ages are relative, in days, so the
 * data doesn't grow old. The groups share a few baskets, and both `orderSeeds` and
 * `frequentProductIds` are derived from them, so changing a basket affects many orders at once.
 * Receipts are a separate series with ids from 8030 down to 8001.
 */
import type { Order } from '../../app/shared/records/order';
import type { OrderedLine } from '../orders/orderLines';
import { assortment } from '../products/assortment';

/**
 * The quantity may be a fraction, such as 1.5, for products sold by weight. `more` sets further
 * fields of the line, such as a comment or the picked quantity.
 */
type LineSeed = [product: number, quantity: number, more?: Partial<OrderedLine>];

/** In cents, added to or subtracted from the product total. */
export interface ExtraCharges {
  tip?: number;
  fees?: Record<string, number>;
  /** Fees before a reduction, for display. */
  originalFees?: Record<string, number>;
  credit?: number;
  refund?: number;
  reward?: number;
}

export interface OrderSeed {
  id: number;
  daysAgo: number;
  storeId?: number;
  lines: LineSeed[];
  /** Add-on items, requested after the order was placed. */
  added?: LineSeed[];
  /**
   * Fields of the order that differ from the usual, such as the status or what the shopper may
   * still do.
   */
  changes?: Partial<Order>;
  extras?: ExtraCharges;
  /** The store has started picking, but the status is still "new". */
  isBeingPicked?: boolean;
  /** Substitute for the product of the first line. */
  substitute?: number;
}

const BASKETS: LineSeed[][] = [
  [
    [112, 6],
    [401, 1],
    [502, 1],
    [543, 1],
    [1026, 1],
  ],
  [
    [211, 1.5],
    [708, 1],
    [506, 2],
    [103, 4],
  ],
  [
    [701, 2],
    [229, 0.75],
    [508, 1],
    [901, 1],
    [1003, 1],
  ],
];
/**
 * Wraps around, so `basket(3)` is the first one again. It returns the shared array itself, so
 * callers must copy it before changing it, as the spreads below do.
 */
const basket = (at: number) => BASKETS[at % BASKETS.length] ?? [];

const CAKE = 421;
const cakeWithMessage = (text: string) => ({
  product_config: {
    options: [
      { id: 3, option_name: 'Size', base: { id: 300, name: '8 inch (serves 10)' } },
      { id: 4, option_name: 'Flavor', item: { id: 401, name: 'Chocolate' } },
      { id: 7, option_name: 'Message', text },
    ],
  },
});
/**
 * Both lines have the same product and differ only in the message, so a product id alone doesn't
 * identify a line of an order.
 */
const cakes: LineSeed[] = [
  [CAKE, 1, cakeWithMessage('Happy Birthday, Sam!')],
  [CAKE, 1, cakeWithMessage('Welcome home')],
];

/** One order for each special case of the order pages. */
const specialOrders: OrderSeed[] = [
  {
    id: 7001,
    daysAgo: 0,
    lines: [
      [112, 6, { customer_comment: 'Ripe ones, please', allow_substitutions: false }],
      [401, 2],
      [502, 1],
      [1026, 1],
    ],
    changes: { can_modify: true, can_cancel: true, can_update: true },
  },
  {
    id: 7002,
    daysAgo: 0,
    lines: [
      [211, 2],
      [543, 1],
      [801, 1],
    ],
    added: [[506, 1]],
    changes: { can_modify: true, can_cancel: true, can_add_items: true },
  },
  { id: 7003, daysAgo: 1, lines: basket(1), changes: { can_cancel: true }, isBeingPicked: true },
  {
    id: 7004,
    daysAgo: 1,
    lines: basket(2),
    changes: { status: 'loaded', fulfillment_type: 'delivery', leave_unattended: true },
    extras: { tip: 500, originalFees: { original_delivery_fee: 599 }, fees: { heavy_delivery_fee: 299 } },
  },
  { id: 7005, daysAgo: 2, lines: basket(0), changes: { tl_order_redirect_id: '7005', order_reference: 'DM-7005' } },
  {
    id: 7006,
    daysAgo: 6,
    lines: [
      [402, 1, { status: 'removed', actual_quantity: 0 }],
      [504, 1, { status: 'picked' }],
      [104, 2, { status: 'picked', actual_quantity: 1 }],
      [1027, 1, { status: 'picked' }],
    ],
    changes: { status: 'shipped' },
    extras: { refund: 100, reward: 150, credit: 50 },
    substitute: 403,
  },
  {
    id: 7007,
    storeId: 205,
    daysAgo: 12,
    lines: [
      [1701, 1],
      [1704, 2],
    ],
    changes: { status: 'shipped', fulfillment_type: 'catering_pickup' },
  },
  { id: 7008, daysAgo: 15, lines: basket(2), changes: { status: 'cancelled' } },
  { id: 7009, daysAgo: 18, lines: [...cakes, ...basket(0)], changes: { status: 'shipped', payment_type: 'cash' } },
];

/**
 * Also determines the age of the street party order, which has to stay older than the whole weekly
 * series.
 */
const WEEKS = 50;
/** Every third order is a delivery. */
const weeklyOrders = Array.from({ length: WEEKS }, (_, index): OrderSeed => {
  // True for the indexes 1, 4, 7 and so on. There are three baskets as well, so each weekly
  // delivery contains the second one.
  const isDelivery = index % 3 === 1;
  // Ids fall from 6999 to 6950 while ages rise from 20 to 363 days. This continues after the
  // special orders, which end at 18 days, and stops before the street party at 370, so joining the
  // groups needs no sorting.
  return {
    id: 6999 - index,
    daysAgo: 20 + index * 7,
    lines: basket(index),
    changes: { status: 'shipped', fulfillment_type: isDelivery ? 'delivery' : 'pickup' },
    extras: isDelivery ? { tip: 300 } : undefined,
  };
});

/** The order with the most lines. */
const streetParty: OrderSeed = {
  id: 6900,
  daysAgo: 20 + WEEKS * 7,
  lines: assortment
    .filter(({ department }) => department.kind === 'food')
    .slice(0, 200)
    .map(({ id, byWeight }) => [id, byWeight ? 1.5 : 2]),
  changes: { status: 'shipped' },
};

/** Newest first. */
export const orderSeeds: OrderSeed[] = [...specialOrders, ...weeklyOrders, streetParty];

/**
 * Leaves out the street party, whose up to 200 different products would otherwise all count as
 * frequent. Products that were only added later or used as a substitute aren't taken from those
 * fields either.
 */
export const frequentProductIds = new Set(
  [...specialOrders, ...weeklyOrders].flatMap(({ lines }) => lines.map(([id]) => id)),
);

/** Receipts, newest first. The newest contains a discontinued product. */
export const purchaseSeeds = Array.from({ length: 30 }, (_, index) => ({
  id: 8030 - index,
  daysAgo: 4 + index * 11,
  source: index % 5 === 4 ? ('online' as const) : ('in-store' as const),
  lines: index === 1 ? [...cakes, ...basket(0)] : basket(index + 1),
}));
