/*
 * Creates the order and purchase records of a shopper and looks orders up for the routes. Seeds
 * describe them by days before today; priceOrder adds prices, and createOrder fills in the rest
 * and schedules the status changes. The finished orders are cached per world and shopper, so edits
 * to them persist. Lookups pass through ordersOf, which first applies due status changes, so the
 * flags checked by findEditableOrder are current.
 */
import dayjs from 'dayjs';
import type { Order, OrderItem, Purchase } from '../../app/shared/records/order';
import { type OrderSeed, orderSeeds, purchaseSeeds } from '../data/orders';
import { HOME_STORE } from '../data/stores';
import { API_DATE } from '../products/adWeek';
import { storeById } from '../stores';
import { HttpError, memoizeByOwner, nextId, notFound, type Shopper, type World } from '../world';
import { createHostedSession } from './hostedSessions';
import { addExtraCharges, createOrderLine, priceOrder } from './orderLines';
import { scheduleOrder, updateStatus } from './orderProgress';
import { getDefaultTimeslot } from './timeslots';

/** Fills missing fields with defaults. */
export function createOrder(
  world: World,
  shopper: Shopper,
  fields: Partial<Order> & { order_items: OrderItem[] },
): Order {
  // Determined first because the tracking URL below contains it.
  const id = fields.id ?? nextId();
  const fulfillment_type = fields.fulfillment_type ?? 'pickup';
  const isDelivery = fulfillment_type === 'delivery';
  const { user } = shopper;
  const store = fields.store ?? user.store;
  // Creating an order also registers a hosted session for its page, and the token of that session
  // ends the URL.
  const trackingUrl = `${world.outsideUrl}/hosted/follow/${createHostedSession(world, { shopper, destination: `/orders/${id}` })}`;
  // The order of the spreads matters: given fields replace the defaults, but ext_data is merged
  // afterwards, so passing some ext_data doesn't drop the tracking URL.
  const order: Order = {
    id,
    type: 'order',
    status: 'new',
    fulfillment_type,
    fulfillment_date: dayjs().add(1, 'day').startOf('day').format(API_DATE),
    timestamp: dayjs().format(API_DATE),
    timeslot: getDefaultTimeslot(isDelivery ? 'delivery' : 'pickup'),
    store_id: store?.id ?? 0,
    store,
    ...(isDelivery && { delivery_address: user.delivery_address }),
    billing_address: user.billing_address,
    customer_comment: null,
    leave_unattended: false,
    payment_type: 'auth_capture',
    payment_instruments: [{ provider: 'Visa', last_four_digits: '4242', ext_id: 'card_visa' }],
    gift_cards: [],
    additional_order_items: [],
    offer_progress: [],
    can_modify: false,
    can_cancel: false,
    can_update: false,
    can_add_items: false,
    ...fields,
    ext_data: {
      source_cart_type: fulfillment_type === 'catering_pickup' ? 'catering' : 'grocery',
      [isDelivery ? 'trellisco_order_url' : 'pickup_status_url']: trackingUrl,
      ...fields.ext_data,
    },
  };
  // Must run on the finished record, as it reads the status, date and timeslot. An order that
  // isn't scheduled here would keep its status forever.
  scheduleOrder(order);
  return order;
}

/** Orders that can't be changed any more, although their status is still "new". */
export const ordersBeingPicked = new WeakSet<Order>();

function createSeedOrder(world: World, shopper: Shopper, seed: OrderSeed): Order {
  const {
    id,
    daysAgo,
    lines,
    added = [],
    storeId = HOME_STORE,
    changes = {},
    extras = {},
    isBeingPicked,
    substitute,
  } = seed;
  const orderTime = dayjs().subtract(daysAgo, 'day');
  // An order placed today at 9:24 could lie in the future, so the earlier of the two times is
  // used. At 8:00, an order with daysAgo 0 gets 7:00.
  const [morning, justNow] = [orderTime.hour(9).minute(24).second(0), dayjs().subtract(1, 'hour')];
  const purchaseContext = { world, shopper, storeId, pricing: { isDelivery: changes.fulfillment_type === 'delivery' } };
  // A status in the seed line wins over the one passed for the whole list.
  const priceLineSeeds = (lineSeeds: typeof lines, status?: OrderItem['status']) =>
    priceOrder(
      lineSeeds.map(([product, quantity, more]) => createOrderLine(product, quantity, { status, ...more })),
      purchaseContext,
    );
  // The substitute is priced as an additional last line so that the totals include it.
  const { order_items, estimated_totals, offer_progress } = priceLineSeeds(
    substitute ? [...lines, [substitute, 1, { status: 'added' }]] : lines,
  );
  const totals = addExtraCharges(estimated_totals, extras);
  // Moves the substitute from the end of the list to the first item, which it replaces. With 3
  // lines and a substitute, 4 are priced and 3 remain.
  if (substitute && order_items[0]) order_items[0].child_order_item = order_items.pop();
  // Add-ons were priced as a list of their own, so their line numbers are shifted: after 3 lines,
  // the first one gets "4". The seed's changes come last and can override any field set here.
  const order = createOrder(world, shopper, {
    id,
    order_items,
    additional_order_items: priceLineSeeds(added, 'add_on').order_items.map((item, index) => ({
      ...item,
      line_number: String(lines.length + index + 1),
    })),
    estimated_totals: totals,
    ...(changes.status === 'shipped' && { final_totals: totals }),
    offer_progress,
    store: storeById(storeId),
    timestamp: (morning.isBefore(justNow) ? morning : justNow).format(API_DATE),
    fulfillment_date: orderTime.add(1, 'day').startOf('day').format(API_DATE),
    ...changes,
  });
  if (isBeingPicked) ordersBeingPicked.add(order);
  return order;
}

/**
 * Without this cache, each request would build the seeds again and lose all edits and status
 * changes.
 */
const ordersByShopper = memoizeByOwner((world: World) =>
  memoizeByOwner((shopper: Shopper) =>
    shopper.seed?.hasHistory ? orderSeeds.map((seed) => createSeedOrder(world, shopper, seed)) : [],
  ),
);

/** Returns the orders with their current status, newest first. */
export function ordersOf(world: World, shopper: Shopper): Order[] {
  const orders = ordersByShopper(world)(shopper);
  for (const order of orders) updateStatus(world, order);
  return orders;
}

export function findOrder(world: World, shopper: Shopper, id: string | number): Order {
  // Route parameters are strings while seeded ids are numbers, so both sides are converted.
  const order = ordersOf(world, shopper).find((one) => String(one.id) === String(id));
  if (!order) throw notFound('Order');
  return order;
}

export const TOO_LATE = 'This order can no longer be changed.';

/** Throws if the order can't be changed any more. */
export function findEditableOrder(world: World, shopper: Shopper, id: string | number): Order {
  const order = findOrder(world, shopper, id);
  // An order in ordersBeingPicked is refused even while its can_modify flag is still true.
  if (!order.can_modify || ordersBeingPicked.has(order)) throw new HttpError(400, 40013, TOO_LATE);
  return order;
}

/** Simulates a discontinued product. */
const withoutCategories = (item: OrderItem): OrderItem => ({
  ...item,
  store_product: item.store_product && { ...item.store_product, categories: undefined, status: false },
});

/** Purchases in the store and online, newest first. */
export const purchasesOf = memoizeByOwner((world: World) =>
  memoizeByOwner((shopper: Shopper): Purchase[] =>
    (shopper.seed?.hasHistory ? purchaseSeeds : []).map(({ id, daysAgo, source, lines }, index) => {
      const orderLines = lines.map(([product, quantity, more]) => createOrderLine(product, quantity, more));
      const { order_items, estimated_totals } = priceOrder(orderLines, { world, shopper, storeId: HOME_STORE });
      // Only the first item of the first purchase, where index and line are both 0, becomes the
      // discontinued product.
      return {
        id,
        timestamp: dayjs().subtract(daysAgo, 'day').hour(17).minute(40).second(0).format(API_DATE),
        source,
        store: { name: storeById(HOME_STORE)?.name ?? '' },
        final_totals: estimated_totals,
        items: order_items.map((item, line) => (index || line ? item : withoutCategories(item))),
      };
    }),
  ),
);
