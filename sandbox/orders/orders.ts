/*
 * Serves a shopper's orders and receipts over HTTP: lists them by page, shows one, replaces the
 * card of an order and cancels it. Both lists read their dates and limits from the query.
 * ordersPage cuts the orders into pages, and purchasesPage calls it again to find out which
 * receipts belong beside the same page. Changes are written into the order object that findOrder
 * returns, and its can_ flags decide which changes are accepted.
 */
import * as v from 'valibot';
import type { Order } from '../../app/shared/records/order';
import { frequentProductIds } from '../data/orders';
import { chargeCard } from '../payment/wallet';
import { activityOf } from '../products/personalize';
import { HttpError, notFound, parseJsonBody, type RouteModule, requireRegistered, type Shopper } from '../world';
import { findOrder, ordersBeingPicked, ordersOf, purchasesOf, TOO_LATE } from './orderRecords';

type Entry = Pick<Order, 'id' | 'timestamp' | 'fulfillment_date'>;
type ListQuery = Record<string, string>;

/**
 * Falls back to the order date, then to an empty string, which sorts before all dates and so lands
 * on the last page of receipts.
 */
const dateOf = ({ fulfillment_date, timestamp = '' }: Entry) => fulfillment_date ?? timestamp;

/** Filters by order date, not by fulfillment date: orders for tomorrow belong to the past 30 days, too. */
const filterByOrderDate = <Item extends Entry>(all: Item[], { from_date = '', to_date = '~' }: ListQuery) =>
  all.filter(({ timestamp = '' }) => timestamp >= from_date && timestamp <= to_date);

/** Returns the page after the order with the id `after`. */
function ordersPage(all: Order[], query: ListQuery) {
  const limit = Number(query.limit ?? 20);
  const entries = filterByOrderDate(all, query);
  // An unknown id gives -1 + 1 = 0, which returns the first page again. If `after` names the entry
  // at index 19, the page starts at index 20.
  const start = query.after ? entries.findIndex(({ id }) => String(id) === query.after) + 1 : 0;
  const previousItems = entries.slice(0, start);
  const items = entries.slice(start, start + limit);
  return { entries, before: previousItems, items, hasNext: start + limit < entries.length };
}

/**
 * Receipts are shown among the orders: returns those of the period that the page of orders covers. The last page
 * contains all older ones.
 */
function purchasesPage<Item extends Entry>(all: Item[], orders: Order[], query: ListQuery) {
  // Without the flag, receipts are a plain list by date, and a missing limit means all of them.
  if (query.one_cart_enabled !== 'true')
    return filterByOrderDate(all, query).slice(0, Number(query.limit ?? all.length));
  const { before: previousItems, items, hasNext } = ordersPage(orders, query);
  const earliest = (orders: Order[]) => orders.map(dateOf).sort()[0];
  // '~' sorts after digits and letters, so the first page has no upper bound. With orders of May
  // 5, 4 and 3 and a limit of 2, page one takes receipts from May 4 on, and page two takes
  // everything before May 4. The end is exclusive, so no receipt appears on both pages.
  const end = earliest(previousItems) ?? '~';
  const start = hasNext ? (earliest(items) ?? '') : '';
  return all.filter((entry) => dateOf(entry) >= start && dateOf(entry) < end);
}

const cardBody = v.object({
  payment_type: v.literal('auth_capture'),
  auth_capture: v.object({
    payment_instrument: v.looseObject({}),
  }),
});

export const orders: RouteModule = (app, world) => {
  // Runs once, when the routes are registered, so that shoppers with a seeded history start with
  // these products marked as purchased.
  for (const shopper of world.shoppers.values())
    if (shopper.seed?.hasHistory) for (const id of frequentProductIds) activityOf(shopper).purchased.add(id);

  const getOrder = (context: { var: { shopper: Shopper }; req: { param: (name: string) => string | undefined } }) =>
    findOrder(world, requireRegistered(context), context.req.param('id') ?? '');

  app.get('/orders', (context) => {
    const { entries, items, hasNext } = ordersPage(ordersOf(world, context.var.shopper), context.req.query());
    // The list leaves out the bulky fields, which only the route for a single order returns.
    // item_count covers the whole period, not just this page, and end_cursor is what the client
    // sends back as `after`.
    return context.json({
      items: items.map(({ order_items, additional_order_items, store, timeslot, offer_progress, ...entry }) => entry),
      item_count: entries.length,
      _meta: { has_next_page: hasNext, end_cursor: String(items.at(-1)?.id ?? '') },
    });
  });
  app.get('/orders/:id', (context) => {
    const order = getOrder(context);
    const { tl_order_redirect_id } = order;
    const isHosted = tl_order_redirect_id && context.req.query('one_cart_enabled') === 'true';
    return context.json(isHosted ? { ...order, items: [{ tl_order_redirect_id }] } : order);
  });
  app.put('/orders/:id', async (context) => {
    const order = getOrder(context);
    // Checked before the body is parsed and the card is charged, so a late change has no effect.
    if (!order.can_update) throw new HttpError(400, 40013, TOO_LATE);
    const { auth_capture } = await parseJsonBody(context, cardBody);
    order.payment_instruments = [chargeCard(world, context.var.shopper, auth_capture.payment_instrument)];
    return context.json(order);
  });
  app.delete('/orders/:id', (context) => {
    const order = getOrder(context);
    if (ordersBeingPicked.has(order) || !order.can_cancel)
      throw new HttpError(400, 40000, 'Connect::TooLateError', { error_code: 40301 });
    // Clears the flags together with the status: PUT relies on can_update, and DELETE on
    // can_cancel.
    Object.assign(order, {
      status: 'cancelled',
      can_cancel: false,
      can_modify: false,
      can_update: false,
      can_add_items: false,
    });
    return context.json(order);
  });
  app.get('/purchases', (context) => {
    const { shopper } = context.var;
    const all = purchasesOf(world)(shopper).map(({ items, ...entry }) => entry);
    return context.json({
      items: purchasesPage(all, ordersOf(world, shopper), context.req.query()),
      item_count: all.length,
    });
  });
  app.get('/purchases/:id', (context) => {
    const purchase = purchasesOf(world)(requireRegistered(context)).find(
      ({ id }) => String(id) === context.req.param('id'),
    );
    if (!purchase) throw notFound('Purchase');
    return context.json(purchase);
  });
};
