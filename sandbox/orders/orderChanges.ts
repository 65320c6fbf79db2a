/*
 * Registers routes that change placed orders in three ways: replacing the items at once, loading
 * the order into the cart for editing, and appending add-on items. The first two go through
 * findEditableOrder, while add-ons depend on the separate can_add_items flag, which can outlast
 * can_modify. New prices and totals come from priceOrder. The order records are shared, mutable
 * objects, so writing to one is what saves a change.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import { toCents } from '../../app/shared/records/money';
import type { Order, OrderItem } from '../../app/shared/records/order';
import { LEGAL_DRINKING_AGE } from '../cart/cart';
import { cartStateOf, emptyCart, getCart, getPricingOptions } from '../cart/cartState';
import { lineSchema } from '../lines';
import { getPaymentOfOrder } from '../payment/payments';
import { findCatalogProduct } from '../products/assortment';
import { HttpError, notFound, parseJsonBody, type RouteModule, requireRegistered, type Shopper } from '../world';
import { createOrderLine, priceOrder } from './orderLines';
import { findEditableOrder, findOrder, TOO_LATE } from './orderRecords';
import { cancelReservation, reserveTimeslot } from './timeslots';

/**
 * A missing or null customer_comment becomes an empty string, which the `??` in priceOrder keeps
 * instead of falling back to the comment of the cart item.
 */
const changedLine = v.intersect([
  lineSchema,
  v.object({ line_number: v.optional(v.string()), customer_comment: v.nullish(v.string(), '') }),
]);
const changesBody = v.object({ order_items: v.array(changedLine), user_birthday: v.nullish(v.string()) });
type Changes = v.InferOutput<typeof changesBody>;

/**
 * Clients may send the whole order, but only its id is read; the record is looked up again.
 */
const orderBody = v.object({ order: v.looseObject({ id: v.union([v.number(), v.string()]) }) });

/**
 * An item whose product isn't found counts as free of alcohol.
 */
const isAlcohol = ({ store_product }: { store_product?: { id: number } }) =>
  findCatalogProduct(store_product?.id ?? 0)?.department.kind === 'alcohol';

/**
 * Adding alcohol to an order requires a birthday and a timeslot that allows it. Orders that already contain alcohol
 * were checked before.
 */
function checkAlcohol({ order_items, timeslot }: Order, { order_items: changedItems, user_birthday }: Changes) {
  if (!changedItems.some(isAlcohol) || order_items.some(isAlcohol)) return;
  // The difference is in completed years, so 20 years and 11 months gives 20 and fails a limit of
  // 21.
  if (!user_birthday || dayjs().diff(dayjs(user_birthday), 'year') < LEGAL_DRINKING_AGE)
    throw new HttpError(400, 40307, 'You must be 21 or older to order alcohol.');
  // Only an explicit false blocks the change; an order without a timeslot, or a timeslot without
  // the flag, passes.
  if (timeslot?.allow_alcohol === false) throw new HttpError(400, 40307, 'Alcohol cannot be handed over at this time.');
}

/**
 * Takes over the ordered quantity, not the picked one, and leaves the status and line number
 * behind.
 */
const toCartLine = ({ id, store_product, quantity, product_config, ...item }: OrderItem) => ({
  id,
  item_type: 'store_product' as const,
  store_product: { id: store_product?.id ?? 0 },
  quantity,
  product_config: product_config as never,
  comment: item.customer_comment,
  allow_substitutions: item.allow_substitutions,
  cart_type: item.cart_type ?? ('grocery' as const),
});

/** Returns tip and promo codes, which stay when the order is changed. */
const getTipAndCodes = ({ estimated_totals, offer_progress }: Order) => ({
  tip: { percent: null, cents: toCents(estimated_totals?.tip_total) },
  codes: (offer_progress ?? []).flatMap(({ offer }) => offer.promo_code ?? []),
});

/** Changes orders directly, through the cart (order edit mode), and with add-on items. */
export const orderChanges: RouteModule = (app, world) => {
  const getEditableOrder = (context: {
    var: { shopper: Shopper };
    req: { param: (name: string) => string | undefined };
  }) => findEditableOrder(world, requireRegistered(context), context.req.param('id') ?? '');

  /** Returns the changed items with new prices and totals. */
  function priceChanges(order: Order, shopper: Shopper, changes: Changes) {
    checkAlcohol(order, changes);
    const { tip, codes } = getTipAndCodes(order);
    const isDelivery = order.fulfillment_type === 'delivery';
    // Later keys win, so the fulfillment type and tip of the order override whatever
    // getPricingOptions returns for them.
    const pricing = { ...getPricingOptions(world, shopper, true, order.timeslot), isDelivery, tip };
    // The result is built from the request alone: items that aren't sent disappear, and a quantity
    // of 0 removes a line. Quantities 2, 0 and 1 give two order lines.
    return priceOrder(
      changes.order_items
        .filter(({ quantity }) => quantity > 0)
        .map(({ store_product, quantity, ...line }) => createOrderLine(store_product?.id ?? 0, quantity, line)),
      { world, shopper, storeId: Number(order.store_id), pricing, codes },
    );
  }

  // Only previews the change: the priced result goes to the client and the record stays as it was.
  app.post('/orders/:id/calculate_totals', async (context) =>
    context.json(
      priceChanges(getEditableOrder(context), context.var.shopper, await parseJsonBody(context, changesBody)),
    ),
  );
  app.post('/orders/:id/modify', async (context) => {
    const order = getEditableOrder(context);
    const lines = priceChanges(order, context.var.shopper, await parseJsonBody(context, changesBody));
    // Has to precede the assignment below, which overwrites the stored record and couldn't be
    // undone by a later error.
    if (!lines.order_items.length) throw new HttpError(400, 40013, 'An order needs at least one product.');
    return context.json(Object.assign(order, lines));
  });

  /** Replaces the cart with the order. The storefront stores the regular cart and restores it later. */
  app.post('/cart/modify_order', async (context) => {
    const shopper = requireRegistered(context);
    // Throws before the cart is emptied, so a rejected order leaves the current cart untouched.
    const order = findEditableOrder(world, shopper, (await parseJsonBody(context, orderBody)).order.id);
    emptyCart(shopper);
    // The state refers to the order record itself, not to a copy, so later status changes show up
    // in the cart.
    Object.assign(cartStateOf(shopper), {
      order,
      payment: getPaymentOfOrder(shopper, order),
      lines: order.order_items.map(toCartLine),
      comment: order.customer_comment ?? null,
      leaveUnattended: order.leave_unattended ?? null,
      ...getTipAndCodes(order),
    });
    if (order.fulfillment_date && order.timeslot) reserveTimeslot(shopper, order.fulfillment_date, order.timeslot);
    return context.json(getCart(shopper, world));
  });
  app.delete('/cart/modify_order', (context) => {
    const { shopper } = context.var;
    // Without an order in the cart, the regular cart and its reservation must survive this
    // request.
    if (cartStateOf(shopper).order) {
      emptyCart(shopper);
      cancelReservation(shopper);
    }
    return context.json(getCart(shopper, world));
  });

  const priceAddOn = (order: Order, shopper: Shopper, product: number, quantity: number) => {
    // Continues the numbering across both lists: 4 ordered items and 1 earlier add-on give "6".
    const lineNumber = order.order_items.length + (order.additional_order_items?.length ?? 0) + 1;
    const line = createOrderLine(product, quantity, { status: 'add_on', line_number: String(lineNumber) });
    // Without a pricing argument the defaults apply, which is enough because only the item is used
    // and the totals are dropped.
    const [item] = priceOrder([line], { world, shopper, storeId: Number(order.store_id) }).order_items;
    if (!item) throw notFound('Product');
    return item;
  };
  // Quotes the price of an add-on without touching the order.
  app.get('/orders/:id/add_on', (context) => {
    const shopper = requireRegistered(context);
    const { product_id, quantity = '1' } = context.req.query();
    const order = findOrder(world, shopper, context.req.param('id'));
    const item = priceAddOn(order, shopper, Number(product_id), Number(quantity));
    return context.json({ unit_price: item.unit_price, subtotal: item.sub_total });
  });
  app.put('/orders/:id/add_on', async (context) => {
    const shopper = requireRegistered(context);
    const order = findOrder(world, shopper, context.req.param('id'));
    if (!order.can_add_items) throw new HttpError(400, 40013, TOO_LATE);
    const { store_product, quantity } = await parseJsonBody(context, lineSchema);
    const item = priceAddOn(order, shopper, store_product?.id ?? 0, quantity);
    // Add-ons stay apart from order_items, which is why priceAddOn counts both lists.
    order.additional_order_items = [...(order.additional_order_items ?? []), item];
    return context.json(order);
  });
};
