/*
 * Serves the routes that read, fill, empty, validate and compare the cart, and adds two hooks to
 * the world: one fills a cart, the other takes over a guest's cart at login. Line changes go
 * through updateCartLines, which limits the quantities and merges the lines into the state from
 * cartStateOf. Replies that contain a cart are calculated from that state by getCart, so changes
 * have to be stored before it is called. validateCart throws at the first problem, and only a cart
 * that passes is marked as validated.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { CartType } from '../../app/shared/records/cart';
import { toCents } from '../../app/shared/records/money';
import type { StoreProduct } from '../../app/shared/records/product';
import { requireLinkedAccount } from '../accounts/accountLinks';
import { addQuantities, type LineChange, lineSchema, mergeLines } from '../lines';
import { reservationOf } from '../orders/timeslots';
import { findCatalogProduct } from '../products/assortment';
import { listProducts, readListQuery } from '../products/listing';
import { allOffers } from '../products/offers';
import { getPage } from '../products/products';
import { getCartType, getShopperCatalog } from '../products/requestContext';
import { toDecimal } from '../products/storeCatalog';
import { HttpError, nextId, notFound, parseJsonBody, type RouteModule, type Shopper, type World } from '../world';
import { cartStateOf, emptyCart, findUnavailable, getCart, getPricedLines, hasAlcohol } from './cartState';
import { compareBody, compareLines } from './compare';

/**
 * 1000 cents are $10.00. The message in validateCart contains this amount as text and has to
 * change with it.
 */
const MINIMUM_CENTS = 1000;
/**
 * The message in validateCart also contains this age as text.
 */
export const LEGAL_DRINKING_AGE = 21;

/**
 * A missing amount and null differ for PUT /cart: missing keeps the tip, while null can clear it.
 */
const amount = v.nullish(v.union([v.number(), v.string()]));
/** Not case-sensitive. */
const promoCode = v.pipe(v.string(), v.trim(), v.toUpperCase());
/**
 * The default for items lets a request change just the comment, the tip or the codes.
 */
const cartBody = v.looseObject({
  items: v.optional(v.array(lineSchema), []),
  comment: v.optional(v.nullable(v.string())),
  leave_unattended: v.nullish(v.boolean()),
  tip_percent: amount,
  tip_total: amount,
  promo_codes: v.optional(v.array(promoCode)),
});

const validateBody = v.looseObject({
  with_fees: v.nullish(v.boolean()),
  timeslot: v.nullish(v.looseObject({ id: v.optional(v.number()), allow_alcohol: v.nullish(v.boolean()) })),
  user_birthday: v.nullish(v.string()),
  leave_unattended: v.nullish(v.boolean()),
});

/** Limits the quantity to the maximum of the product. */
function limitQuantity(change: LineChange, products: Map<number, StoreProduct>): LineChange {
  // An id that is unknown to the whole assortment is an error. A product that merely lacks an
  // entry in the shopper's catalog passes, with 99 as its limit.
  const id = change.store_product?.id ?? 0;
  if (change.store_product && !findCatalogProduct(id)) throw notFound('Product');
  const product = products.get(id);
  // For products sold by weight, `max_in_cart` counts pieces.
  const pieceWeight = (product?.order_by_weight && product.average_weight) || 1;
  // The smaller limit wins. With max_in_cart 4 and an average weight of 0.5, a product sold by
  // weight is limited to 4 × 0.5 = 2, even if its ordering maximum is 10.
  const maxQuantity = Math.min(
    product?.ordering_parameters.max ?? 99,
    (product?.ext_data?.max_in_cart ?? 99) * pieceWeight,
  );
  return { ...change, quantity: Math.min(change.quantity, maxQuantity) };
}

/** Merges the changes into the cart. New lines get the given cart type. */
function updateCartLines(shopper: Shopper, world: World, changes: LineChange[], type: CartType = 'grocery') {
  const cartState = cartStateOf(shopper);
  const { byId } = getShopperCatalog(shopper, world);
  // Remembers the types by line id before the merge. Lines that exist already keep their type, and
  // only new ids get the given one.
  const types = new Map(cartState.lines.map(({ id, cart_type }) => [id, cart_type]));
  cartState.ids[type] ??= nextId();
  // The limits are applied to all changes before the result is assigned. One unknown product
  // therefore throws while the old lines are still in place.
  cartState.lines = mergeLines(
    cartState.lines,
    changes.filter(({ store_product }) => store_product).map((change) => limitQuantity(change, byId)),
  ).map((line) => ({ ...line, cart_type: types.get(line.id) ?? type }));
}

/** Throws the most important reason why the cart can't be ordered. */
export function validateCart(
  shopper: Shopper,
  world: World,
  { timeslot, user_birthday }: v.InferOutput<typeof validateBody>,
  cartType?: CartType,
  /** Products that are out of stock are substituted. */
  allowsSubstitutes = false,
) {
  // The order of the checks decides which problem is reported. Without a cart type, all lines are
  // checked together.
  const lines = getPricedLines(shopper, world, cartType);
  if (!lines.length) throw new HttpError(400, 40002, 'Your cart is empty.');
  if (shopper.user.context?.intent === 'delivery') requireLinkedAccount(world, shopper);
  const unavailable = findUnavailable(lines, shopper, allowsSubstitutes);
  if (unavailable.length) {
    const names = unavailable.map(({ product }) => product.name).join(', ');
    const details = { unavailable_item_ids: unavailable.map(({ id }) => id) };
    throw new HttpError(400, 40301, `These products are not available at the moment: ${names}.`, details);
  }
  if (timeslot?.id && !reservationOf(shopper))
    throw new HttpError(400, 40308, 'The selected timeslot is no longer available.');
  if (hasAlcohol(lines)) {
    // diff returns completed years, so a shopper counts as 20 until the day of the 21st birthday.
    if (user_birthday && dayjs().diff(dayjs(user_birthday), 'year') < LEGAL_DRINKING_AGE)
      throw new HttpError(400, 40307, 'You must be 21 or older to order alcohol.');
    // Only an explicit false blocks the order; null or a missing value does not.
    if (timeslot?.allow_alcohol === false)
      throw new HttpError(400, 40307, 'Alcohol cannot be handed over at this time.');
  }
  // The minimum applies to groceries only, so a cart with nothing but catering has none. The sum
  // is taken before offers: groceries for 698 cents leave 302 missing, which is reported as $3.02.
  const groceries = lines.filter(({ line }) => line.cart_type === 'grocery');
  const missing = MINIMUM_CENTS - groceries.reduce((sum, { cents }) => sum + cents, 0);
  if (groceries.length && missing > 0)
    throw new HttpError(400, 40003, `Add at least $${toDecimal(missing)} to reach the order minimum of $10.00.`);
}

export const cart: RouteModule = (app, world) => {
  world.fillCart = (shopper, lines) =>
    updateCartLines(
      shopper,
      world,
      lines.map(({ id, quantity }) => ({
        item_type: 'store_product',
        store_product: { id },
        quantity,
        product_config: null,
      })),
    );
  // Only the cart of a trial guest moves to the account. Switching from one registered shopper to
  // another leaves both carts alone.
  world.onLogin.push((guest, shopper) => {
    if (guest.user.status !== 'trial') return;
    const [cartState, guestCart] = [cartStateOf(shopper), cartStateOf(guest)];
    // One round per type, because updateCartLines gives all new lines the same type. cartState is
    // the live object, so each round sees the lines that the previous one merged.
    for (const type of new Set(guestCart.lines.map(({ cart_type }) => cart_type))) {
      const lines = guestCart.lines.filter(({ cart_type }) => cart_type === type);
      // The current lines are passed to addQuantities as well, because updateCartLines replaces a
      // quantity and would otherwise lose what the account's cart already held.
      updateCartLines(shopper, world, addQuantities(cartState.lines, lines), type);
    }
    // The guest's comment wins if there is one, but for leaveUnattended the account's earlier
    // choice wins. Codes of both carts are joined without duplicates.
    cartState.comment = guestCart.comment ?? cartState.comment;
    cartState.leaveUnattended ??= guestCart.leaveUnattended;
    cartState.codes = [...new Set([...cartState.codes, ...guestCart.codes])];
    if (guestCart.tip.percent ?? guestCart.tip.cents) cartState.tip = guestCart.tip;
    // Comes last, since the guest's lines and settings are read above.
    emptyCart(guest);
  });
  app.get('/cart', (context) =>
    context.json(getCart(context.var.shopper, world, { currentType: getCartType(context) })),
  );
  app.put('/cart', async (context) => {
    const body = await parseJsonBody(context, cartBody);
    // A guest may have logged in while the body was read.
    const shopper = context.var.session.shopper ?? context.var.shopper;
    const cartState = cartStateOf(shopper);
    updateCartLines(shopper, world, body.items, getCartType(context));
    // null clears the comment, and a missing field keeps it.
    if (body.comment !== undefined) cartState.comment = body.comment;
    if (body.leave_unattended != null) cartState.leaveUnattended = body.leave_unattended;
    // The list replaces the stored codes, so an empty one removes them all. Unknown codes are
    // dropped without an error, unlike in POST /cart/promo_codes.
    if (body.promo_codes)
      cartState.codes = body.promo_codes.filter((code) => allOffers.some((offer) => offer.code === code));
    // The percentage wins over a fixed amount, and the other value becomes null. "10" as
    // tip_percent is stored as percent "10", "2.50" as tip_total alone as 250 cents. If the values
    // sent are all null, the tip is cleared.
    if (body.tip_percent !== undefined || body.tip_total !== undefined)
      cartState.tip =
        body.tip_percent == null
          ? { percent: null, cents: body.tip_total == null ? null : toCents(body.tip_total) }
          : { percent: String(body.tip_percent), cents: null };
    return context.json(getCart(shopper, world, { currentType: getCartType(context) }));
  });
  app.delete('/cart', (context) => {
    const { shopper } = context.var;
    // Order edit mode continues with an empty cart.
    const { order, payment } = cartStateOf(shopper);
    // emptyCart sets order and payment to null, which is why they are read before and put back
    // after it.
    emptyCart(shopper);
    Object.assign(cartStateOf(shopper), { order, payment });
    return context.json(getCart(shopper, world));
  });

  app.post('/cart/validate', async (context) => {
    const { shopper } = context.var;
    const body = await parseJsonBody(context, validateBody);
    if (body.leave_unattended != null) cartStateOf(shopper).leaveUnattended = body.leave_unattended;
    validateCart(shopper, world, body, getCartType(context));
    // Reached only if validateCart did not throw. From now on, getCart includes the fees by
    // default, also in the reply below.
    cartStateOf(shopper).isValidated = true;
    return context.json(getCart(shopper, world, { currentType: getCartType(context) }));
  });
  app.post('/cart/compare/:change', async (context) => {
    const { shopper } = context.var;
    const body = await parseJsonBody(context, compareBody);
    return context.json(compareLines(cartStateOf(shopper).lines, context.req.param('change'), body, shopper, world));
  });
  app.post('/cart/promo_codes', async (context) => {
    const { shopper } = context.var;
    const { promo_code } = await parseJsonBody(context, v.object({ promo_code: promoCode }));
    const offer = allOffers.find(({ code }) => code === promo_code);
    const cartState = cartStateOf(shopper);
    if (!offer) throw new HttpError(400, 40010, 'This promo code is not valid.');
    if (cartState.codes.includes(promo_code)) throw new HttpError(400, 40010, 'This promo code is in use already.');
    // The offer's spend is in dollars and is compared with the total before discounts: a spend of
    // 20 needs 2000 cents. Below that, the code is not stored and the reply has no offer_id.
    if (toCents(getCart(shopper, world).pre_discount_product_total) < (offer.spend ?? 0) * 100) return context.json({});
    cartState.codes = [...cartState.codes, promo_code];
    return context.json({ offer_id: offer.id });
  });

  /** Popular products on sale that are not in the cart yet. */
  app.get('/cart/:kind{suggested|manual_upsell}', (context) => {
    const { shopper } = context.var;
    const idsInCart = new Set(cartStateOf(shopper).lines.map(({ store_product }) => store_product?.id));
    // The tags and the sorting come last, so they override those of the request.
    const query = { ...readListQuery(context.req.queries()), tags: ['on_sale'], sort: 'popular' };
    const { products } = listProducts(getShopperCatalog(shopper, world).products, query, shopper, world);
    const suggestions = products.filter((product) => !idsInCart.has(product.id) && !product.product_config);
    // Pages are cut after the filter, so products that are in the cart already take no places on a
    // page.
    return context.json(getPage(suggestions, query, context, world));
  });
};
