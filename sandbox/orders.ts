import dayjs from 'dayjs';
import * as v from 'valibot';
import type { Order, OrderItem, Purchase } from '../app/shared/records/order';
import { type ReadyOrder, readyOrders, readyPurchases } from './data/orders';
import { tastesOf } from './goods/personal';
import { API_DATE } from './goods/weeks';
import { orderLine, productOf, totalsOf } from './orderLines';
import { ordinaryWindow } from './timeslots';
import { type Area, bodyOf, kept, nextId, notFound, Refusal, registered, type Shopper, type World } from './world';

const linesOf = (world: World, storeId: number, { lines }: Pick<ReadyOrder, 'lines'>) =>
  lines.map(([id, quantity, changes], at) =>
    orderLine(productOf(world, storeId, id), quantity, String(at + 1), changes),
  );

/** A new order, complete. What is given holds over it. */
export function makeOrder(shopper: Shopper, order_items: OrderItem[], given: Partial<Order>): Order {
  const { store, delivery_address, billing_address } = shopper.user;
  const fulfillment_type = given.fulfillment_type ?? 'pickup';
  const isDelivery = fulfillment_type === 'delivery';
  const id = given.id ?? nextId();
  return {
    id,
    type: 'order',
    status: 'new',
    fulfillment_type,
    fulfillment_date: dayjs().add(1, 'day').startOf('day').format(API_DATE),
    timestamp: dayjs().format(API_DATE),
    timeslot: ordinaryWindow(isDelivery ? 'delivery' : 'pickup'),
    store_id: store?.id ?? 312,
    store,
    ...(isDelivery && { delivery_address }),
    billing_address,
    customer_comment: null,
    leave_unattended: false,
    payment_type: 'auth_capture',
    payment_instruments: [{ provider: 'Visa', last_four_digits: '4242' }],
    order_items,
    additional_order_items: [],
    estimated_totals: totalsOf(order_items, { isDelivery }),
    offer_progress: [],
    can_modify: false,
    can_cancel: false,
    can_update: false,
    can_add_items: false,
    ...given,
    ext_data: {
      source_cart_type: fulfillment_type === 'catering_pickup' ? 'catering' : 'grocery',
      ...given.ext_data,
    },
  };
}

const tooLate = new WeakSet<Order>();

function readyOrder(world: World, shopper: Shopper, { id, daysAgo, lines, changes = {}, isTooLate }: ReadyOrder) {
  const ordered = dayjs().subtract(daysAgo, 'day');
  const items = linesOf(world, shopper.user.store?.id ?? 312, { lines });
  const order = makeOrder(shopper, items, {
    id,
    timestamp: ordered.hour(9).minute(24).second(0).format(API_DATE),
    fulfillment_date: ordered.add(1, 'day').startOf('day').format(API_DATE),
    ...changes,
  });
  if (changes.status === 'shipped') {
    const refund = items.filter(({ status }) => status === 'removed').length * 100;
    order.final_totals = totalsOf(items, { tip: 200, refund });
    order.estimated_totals = { ...totalsOf(items), reward_discounts: refund ? { gatherandgain: '1.50' } : {} };
    const removed = items.find(({ status }) => status === 'removed');
    if (removed) removed.child_order_item = orderLine(productOf(world, 312, 403), 1, '1.1', { status: 'added' });
  }
  if (isTooLate) tooLate.add(order);
  return order;
}

/** The latest first. */
const allOrders = kept((world: World) =>
  kept((shopper: Shopper): Order[] =>
    shopper.ready?.hasHistory ? readyOrders.map((order) => readyOrder(world, shopper, order)) : [],
  ),
);
export const ordersOf = (world: World, shopper: Shopper) => allOrders(world)(shopper);

export function orderOf(world: World, shopper: Shopper, id: string | number): Order {
  const order = ordersOf(world, shopper).find((one) => String(one.id) === String(id));
  if (!order) throw notFound('Order');
  return order;
}

const purchasesOf = (world: World, { ready }: Shopper): Purchase[] =>
  (ready?.hasHistory ? readyPurchases : []).map(({ id, daysAgo, lines }, at) => {
    const items = linesOf(world, 312, { lines });
    return {
      id,
      timestamp: dayjs().subtract(daysAgo, 'day').hour(17).minute(40).second(0).format(API_DATE),
      source: 'in-store',
      store: { name: 'Dunmore Chapel Hill' },
      final_totals: { total: totalsOf(items).total },
      // What has left the assortment belongs to no category any more.
      items: items.map((item, line) => (at || line ? item : withoutCategories(item))),
    };
  });

const withoutCategories = (item: OrderItem): OrderItem => ({
  ...item,
  store_product: item.store_product && { ...item.store_product, categories: undefined, status: false },
});

/** A page of a list: so many entries after the one that the cursor names. */
function pageOf<Entry extends { id: unknown; timestamp?: string }>(all: Entry[], query: Record<string, string>) {
  const { from_date = '', to_date = '~', after } = query;
  const limit = Number(query.limit ?? 20);
  const entries = all.filter(({ timestamp = '' }) => timestamp >= from_date && timestamp <= to_date);
  const start = after ? entries.findIndex(({ id }) => String(id) === after) + 1 : 0;
  const items = entries.slice(start, start + limit);
  return {
    items,
    item_count: entries.length,
    _meta: { has_next_page: start + limit < entries.length, end_cursor: String(items.at(-1)?.id ?? '') },
  };
}

const linesBody = v.object({
  order_items: v.array(
    v.object({
      store_product: v.looseObject({ id: v.number() }),
      quantity: v.pipe(v.number(), v.minValue(0)),
      line_number: v.optional(v.string()),
      comment: v.nullish(v.string(), ''),
      customer_comment: v.nullish(v.string(), ''),
      allow_substitutions: v.optional(v.boolean(), true),
      product_config: v.optional(v.any(), null),
    }),
  ),
});

const addOnBody = v.object({
  store_product: v.looseObject({ id: v.number() }),
  quantity: v.pipe(v.number(), v.gtValue(0)),
});

export const orders: Area = (app, world) => {
  for (const shopper of world.shoppers.values())
    if (shopper.ready?.hasHistory)
      for (const { lines } of readyOrders) for (const [id] of lines) tastesOf(shopper).purchased.add(id);

  const orderIn = (context: { var: { shopper: Shopper }; req: { param: (name: string) => string | undefined } }) =>
    orderOf(world, registered(context), context.req.param('id') ?? '');

  /** The lines as the shopper wants them now, priced anew. */
  const changed = (order: Order, { order_items }: v.InferOutput<typeof linesBody>) => {
    const lines = order_items
      .filter(({ quantity }) => quantity > 0)
      .map(({ store_product, quantity, line_number, ...line }, at) => {
        const product = productOf(world, Number(order.store_id), store_product.id);
        return orderLine(product, quantity, line_number ?? String(at + 1), line);
      });
    const estimated_totals = totalsOf(lines, { isDelivery: order.fulfillment_type === 'delivery' });
    return { order_items: lines, estimated_totals, offer_progress: order.offer_progress ?? [] };
  };

  app.get('/orders', (context) => context.json(pageOf(ordersOf(world, context.var.shopper), context.req.query())));
  app.get('/orders/:id', (context) => context.json(orderIn(context)));
  app.put('/orders/:id', async (context) => {
    const order = orderIn(context);
    if (!order.can_update) throw new Refusal(400, 40013, 'This order can no longer be changed.');
    const body = await bodyOf(
      context,
      v.object({
        payment_type: v.literal('auth_capture'),
        auth_capture: v.object({
          payment_instrument: v.looseObject({ provider: v.string(), last_four_digits: v.string() }),
        }),
      }),
    );
    order.payment_instruments = [body.auth_capture.payment_instrument];
    return context.json(order);
  });
  app.delete('/orders/:id', (context) => {
    const order = orderIn(context);
    if (tooLate.has(order) || !order.can_cancel)
      throw new Refusal(400, 40000, 'Connect::TooLateError', { error_code: 40301 });
    Object.assign(order, { status: 'cancelled', can_cancel: false, can_modify: false, can_add_items: false });
    return context.json(order);
  });
  app.post('/orders/:id/calculate_totals', async (context) =>
    context.json(changed(orderIn(context), await bodyOf(context, linesBody))),
  );
  app.post('/orders/:id/modify', async (context) => {
    const order = orderIn(context);
    if (!order.can_modify || tooLate.has(order)) throw new Refusal(400, 40013, 'This order can no longer be changed.');
    return context.json(Object.assign(order, changed(order, await bodyOf(context, linesBody))));
  });

  app.get('/orders/:id/add_on', (context) => {
    const product = productOf(world, Number(orderIn(context).store_id), Number(context.req.query('product_id')));
    const { unit_price, sub_total } = orderLine(product, Number(context.req.query('quantity') ?? 1), '1');
    return context.json({ unit_price, subtotal: sub_total });
  });
  app.put('/orders/:id/add_on', async (context) => {
    const order = orderIn(context);
    if (!order.can_add_items) throw new Refusal(400, 40013, 'Nothing can be added to this order any more.');
    const { store_product, quantity } = await bodyOf(context, addOnBody);
    const added = order.additional_order_items ?? [];
    const number = String(order.order_items.length + added.length + 1);
    const product = productOf(world, Number(order.store_id), store_product.id);
    order.additional_order_items = [...added, orderLine(product, quantity, number, { status: 'add_on' })];
    return context.json(order);
  });

  app.get('/purchases', (context) =>
    context.json(pageOf(purchasesOf(world, context.var.shopper), context.req.query())),
  );
  app.get('/purchases/:id', (context) => {
    const purchase = purchasesOf(world, registered(context)).find(({ id }) => String(id) === context.req.param('id'));
    if (!purchase) throw notFound('Purchase');
    return context.json(purchase);
  });
};
