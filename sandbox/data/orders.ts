import type { Order } from '../../app/shared/records/order';
import type { OrderedLine } from '../orderLines';

export interface ReadyOrder {
  id: number;
  daysAgo: number;
  storeId?: number;
  lines: [product: number, quantity: number, more?: Partial<OrderedLine>][];
  changes?: Partial<Order>;
  /** The store is already at work, though the order doesn't say so yet. */
  isBegun?: boolean;
  /** The product that came for the first one. */
  substitute?: number;
}

const BASKETS: ReadyOrder['lines'][] = [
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

const noted = { customer_comment: 'Ripe ones, please', allow_substitutions: false };

/** One of every kind that the order pages treat in a way of their own. */
const kinds: ReadyOrder[] = [
  {
    id: 7001,
    daysAgo: 0,
    lines: [
      [112, 6, noted],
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
    changes: { can_modify: true, can_cancel: true, can_add_items: true },
  },
  { id: 7003, daysAgo: 1, lines: BASKETS[1] ?? [], changes: { can_cancel: true }, isBegun: true },
  { id: 7004, daysAgo: 1, lines: BASKETS[2] ?? [], changes: { status: 'loaded', fulfillment_type: 'delivery' } },
  {
    id: 7005,
    daysAgo: 2,
    lines: BASKETS[0] ?? [],
    changes: { tl_order_redirect_id: '7005', order_reference: 'DM-7005' },
  },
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
  { id: 7008, daysAgo: 15, lines: BASKETS[2] ?? [], changes: { status: 'cancelled' } },
];

/** A year of weekly shopping, the latest first. */
export const readyOrders: ReadyOrder[] = [
  ...kinds,
  ...Array.from({ length: 20 }, (_, at) => ({
    id: 6999 - at,
    daysAgo: 20 + at * 16,
    lines: BASKETS[at % BASKETS.length] ?? [],
    changes: { status: 'shipped' as const },
  })),
];

/** Receipts of the store. */
export const readyPurchases = Array.from({ length: 9 }, (_, at) => ({
  id: 8009 - at,
  daysAgo: 4 + at * 11,
  lines: BASKETS[(at + 1) % BASKETS.length] ?? [],
}));
