/*
 * Serves placed orders and past purchases: lists, details, a new card, cancelling, changing lines,
 * and adding products. `orderIn` finds the order for a request, and `changed` and `added` price
 * the wanted lines with `priceOrder`. Previews send such a result back without storing it, while
 * the matching write routes put it on the order. Write routes check the order's `can_...` flags
 * before they parse the body, and they edit the order object in place.
 */
import * as v from 'valibot';
import type { Order } from '../app/shared/records/order';
import { usualGoods } from './data/orders';
import { tastesOf } from './goods/personal';
import { lineBody } from './lines';
import { begun, orderOf, ordersOf, purchasesOf } from './orderBook';
import { orderedLine, priceOrder } from './orderLines';
import { type Area, bodyOf, notFound, Refusal, registered, type Shopper } from './world';

type Entry = Pick<Order, 'id' | 'timestamp' | 'fulfillment_date'>;
type ListQuery = Record<string, string>;

/**
 * Falls back to `timestamp` without a fulfillment date, and to an empty text without either, which
 * sorts before every date.
 */
const dateOf = ({ fulfillment_date, timestamp = '' }: Entry) => fulfillment_date ?? timestamp;

/**
 * Dates are compared as text, which works because year, month and day stand in that order. The
 * defaults leave both ends open: an empty text sorts before any date and "~" after any digit.
 */
const within = <Listed extends Entry>(all: Listed[], { from_date = '', to_date = '~' }: ListQuery) =>
  all.filter((entry) => dateOf(entry) >= from_date && dateOf(entry) <= to_date);

/** A page of the orders: so many after the one that the cursor names. */
function ordersPage(all: Order[], query: ListQuery) {
  const limit = Number(query.limit ?? 20);
  const entries = within(all, query);
  // Continues behind the entry with the cursor's id: if it is at index 2, the page starts at 3. An
  // unknown id gives -1 + 1 = 0, so the list starts from the beginning.
  const start = query.after ? entries.findIndex(({ id }) => String(id) === query.after) + 1 : 0;
  const before = entries.slice(0, start);
  const items = entries.slice(start, start + limit);
  // With 45 entries and a limit of 20, the page from 20 has a next one (40 < 45), and the page
  // from 40 has none. `before` is for `purchasesPage`, which needs the orders of the earlier
  // pages.
  return { entries, before, items, hasNext: start + limit < entries.length };
}

/** Receipts show between the orders: a page has those of the time that its orders cover, the last one all older ones. */
function purchasesPage<Listed extends Entry>(all: Listed[], orders: Order[], query: ListQuery) {
  // Without the combined list, purchases are filtered and cut by themselves, and a missing limit
  // means no limit.
  if (query.one_cart_enabled !== 'true') return within(all, query).slice(0, Number(query.limit ?? all.length));
  const { before, items, hasNext } = ordersPage(orders, query);
  // `map` creates a new array, so sorting doesn't disturb the order of the orders. The result is
  // undefined for an empty list.
  const earliest = (some: Order[]) => some.map(dateOf).sort()[0];
  // Take orders of the days 9, 7, 5 and 3 with a limit of 2. The first page covers receipts from
  // day 7 on without an upper end, and the second covers everything before day 7. As `start` is
  // included and `end` is not, a receipt of day 7 doesn't appear on both.
  const end = earliest(before) ?? '~';
  const start = hasNext ? (earliest(items) ?? '') : '';
  return all.filter((entry) => dateOf(entry) >= start && dateOf(entry) < end);
}

/**
 * A missing or null comment becomes an empty text.
 */
const changedLine = v.intersect([
  lineBody,
  v.object({ line_number: v.optional(v.string()), customer_comment: v.nullish(v.string(), '') }),
]);
const linesBody = v.object({ order_items: v.array(changedLine) });

/**
 * Other payment types are rejected. The loose object keeps further fields of the card, because it
 * is stored on the order as a whole.
 */
const cardBody = v.object({
  payment_type: v.literal('auth_capture'),
  auth_capture: v.object({
    payment_instrument: v.looseObject({ provider: v.string(), last_four_digits: v.string() }),
  }),
});

const TOO_LATE = 'This order can no longer be changed.';

export const orders: Area = (app, world) => {
  // Shoppers with a history start with their usual goods marked as purchased, before any request
  // arrives.
  for (const shopper of world.shoppers.values())
    if (shopper.ready?.hasHistory) for (const id of usualGoods) tastesOf(shopper).purchased.add(id);

  const orderIn = (context: { var: { shopper: Shopper }; req: { param: (name: string) => string | undefined } }) =>
    orderOf(world, registered(context), context.req.param('id') ?? '');

  /** The lines as the shopper wants them now, priced anew. */
  const changed = (order: Order, shopper: Shopper, { order_items }: v.InferOutput<typeof linesBody>) =>
    priceOrder(
      order_items
        .filter(({ quantity }) => quantity > 0)
        .map(({ store_product, quantity, ...line }) => orderedLine(store_product?.id ?? 0, quantity, line)),
      { world, shopper, storeId: Number(order.store_id), way: { isDelivery: order.fulfillment_type === 'delivery' } },
    );
  // Prices one more product for an order without changing the order. The line number continues
  // after both kinds of lines: 4 ordered and 1 added give "6".
  const added = (order: Order, shopper: Shopper, product: number, quantity: number) => {
    const number = order.order_items.length + (order.additional_order_items?.length ?? 0) + 1;
    const line = orderedLine(product, quantity, { status: 'add_on', line_number: String(number) });
    const [item] = priceOrder([line], { world, shopper, storeId: Number(order.store_id) }).order_items;
    // Pricing may return no line for the product, in which case there is nothing to add.
    if (!item) throw notFound('Product');
    return item;
  };

  app.get('/orders', (context) => {
    // `item_count` below counts the orders within the requested dates, not just those on this
    // page. The cursor is the id of the last one shown, which the client sends back as `after`.
    const { entries, items, hasNext } = ordersPage(ordersOf(world, context.var.shopper), context.req.query());
    return context.json({
      items: items.map(({ order_items, additional_order_items, store, timeslot, offer_progress, ...entry }) => entry),
      item_count: entries.length,
      _meta: { has_next_page: hasNext, end_cursor: String(items.at(-1)?.id ?? '') },
    });
  });
  app.get('/orders/:id', (context) => {
    const order = orderIn(context);
    const { tl_order_redirect_id } = order;
    const isHosted = tl_order_redirect_id && context.req.query('one_cart_enabled') === 'true';
    // `items` is added to a copy, so the stored order doesn't keep it.
    return context.json(isHosted ? { ...order, items: [{ tl_order_redirect_id }] } : order);
  });
  app.put('/orders/:id', async (context) => {
    const order = orderIn(context);
    if (!order.can_update) throw new Refusal(400, 40013, TOO_LATE);
    const { auth_capture } = await bodyOf(context, cardBody);
    // Replaces all earlier payment instruments with the new card.
    order.payment_instruments = [auth_capture.payment_instrument];
    return context.json(order);
  });
  app.delete('/orders/:id', (context) => {
    const order = orderIn(context);
    // `begun` is asked for the order object itself, which is one reason to edit orders in place
    // instead of replacing them with copies.
    if (begun.has(order) || !order.can_cancel)
      throw new Refusal(400, 40000, 'Connect::TooLateError', { error_code: 40301 });
    // Clearing the flags makes later attempts to modify, extend or cancel the order fail at their
    // own checks.
    Object.assign(order, { status: 'cancelled', can_cancel: false, can_modify: false, can_add_items: false });
    return context.json(order);
  });
  // A preview: the answer has the new lines and totals, but the order stays as it is. Lines with a
  // quantity of 0 are left out.
  app.post('/orders/:id/calculate_totals', async (context) =>
    context.json(changed(orderIn(context), context.var.shopper, await bodyOf(context, linesBody))),
  );
  app.post('/orders/:id/modify', async (context) => {
    const order = orderIn(context);
    if (!order.can_modify || begun.has(order)) throw new Refusal(400, 40013, TOO_LATE);
    // Uses the same calculation as the preview, so the shopper gets the totals that were shown.
    const lines = changed(order, context.var.shopper, await bodyOf(context, linesBody));
    // Happens when every line is sent with a quantity of 0. The order hasn't been touched yet at
    // this point.
    if (!lines.order_items.length) throw new Refusal(400, 40013, 'An order needs at least one product.');
    return context.json(Object.assign(order, lines));
  });

  // Shows the price of an addition before the shopper decides. Query values are text, hence the
  // default "1" and the conversion to numbers.
  app.get('/orders/:id/add_on', (context) => {
    const { product_id, quantity = '1' } = context.req.query();
    const item = added(orderIn(context), context.var.shopper, Number(product_id), Number(quantity));
    return context.json({ unit_price: item.unit_price, subtotal: item.sub_total });
  });
  app.put('/orders/:id/add_on', async (context) => {
    const order = orderIn(context);
    if (!order.can_add_items) throw new Refusal(400, 40013, TOO_LATE);
    const { store_product, quantity } = await bodyOf(context, lineBody);
    const item = added(order, context.var.shopper, store_product?.id ?? 0, quantity);
    // Additions are kept apart from `order_items`, and `added` counts both lists for the next line
    // number.
    order.additional_order_items = [...(order.additional_order_items ?? []), item];
    return context.json(order);
  });

  app.get('/purchases', (context) => {
    const { shopper } = context.var;
    // The list leaves out the products of each purchase. The route for a single purchase includes
    // them.
    const all = purchasesOf(world)(shopper).map(({ items, ...entry }) => entry);
    // `item_count` covers all purchases, whatever the page shows. The orders are needed because
    // their dates decide which receipts belong to the page.
    return context.json({
      items: purchasesPage(all, ordersOf(world, shopper), context.req.query()),
      item_count: all.length,
    });
  });
  app.get('/purchases/:id', (context) => {
    const purchase = purchasesOf(world)(registered(context)).find(({ id }) => String(id) === context.req.param('id'));
    if (!purchase) throw notFound('Purchase');
    return context.json(purchase);
  });
};
