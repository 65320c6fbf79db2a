/*
 * Holds the cart state of each shopper and turns it into the cart that the routes return. The
 * state contains lines and choices but no calculated totals: getCart prices the lines again on
 * each call, so a new store, mode or loyalty card takes effect at once. It splits the lines by
 * cart type, calculates discounts and then totals for each part, and adds the parts up. Callers
 * change the shared state object in place.
 */
import type { Cart, CartItem, CartTotals, CartType } from '../../app/shared/records/cart';
import { toCents } from '../../app/shared/records/money';
import type { Order } from '../../app/shared/records/order';
import type { Timeslot } from '../../app/shared/records/store';
import { getMembership } from '../membership/membershipState';
import { updateStatus } from '../orders/orderProgress';
import { reservationOf } from '../orders/timeslots';
import { getShopperCatalog, isAvailableFor } from '../products/requestContext';
import { toDecimal } from '../products/storeCatalog';
import { memoizeByOwner, nextId, type Shopper, type World } from '../world';
import { calculateDiscounts } from './discounts';
import {
  type CartLine,
  calculateTotals,
  type PricedLine,
  type PricingOptions,
  priceLines,
  toCartItem,
} from './pricing';

/**
 * Used unless the timeslot is one for delivery, which brings its own fee.
 */
const DEFAULT_DELIVERY_CENTS = 399;
/** The card is authorized for a higher amount, because weighed products may turn out heavier. */
const AUTHORIZATION_FACTOR = 1.15;

interface CartState {
  /**
   * One id for each cart type. Only groceries have one from the start; updateCartLines adds the
   * others when they are first needed.
   */
  ids: Partial<Record<CartType, number>>;
  instanceId: string;
  lines: CartLine[];
  comment: string | null;
  /** `null` before the shopper has chosen. */
  leaveUnattended: boolean | null;
  /**
   * At most one of percent and cents is set by PUT /cart; both are null without a tip.
   */
  tip: PricingOptions['tip'];
  /**
   * The cart routes store codes in upper case, and only those that belong to an offer.
   */
  codes: string[];
  /** Totals include fees and taxes after the first validation. */
  isValidated: boolean;
  /** The placed order, in order edit mode. */
  order: Order | null;
  /** Payment of the edited order; the payment of the regular cart is stored in `regularPaymentOf`. */
  payment: Record<string, unknown> | null;
}

/**
 * Builds new objects on each call, so that no two carts share their ids, lines or tip.
 */
const createCartState = (): CartState => ({
  ids: { grocery: nextId() },
  instanceId: crypto.randomUUID(),
  lines: [],
  comment: null,
  leaveUnattended: null,
  tip: { percent: null, cents: null },
  codes: [],
  isValidated: false,
  order: null,
  payment: null,
});

/**
 * Repeated calls for the same shopper return the same object. The key is the shopper and not
 * shopper.user, which is replaced on each update, so the cart survives changes to the user.
 */
export const cartStateOf = memoizeByOwner((_: Shopper) => createCartState());

/** Replaces the cart with a new one. `lines` stay, in the cart of their type. */
export function emptyCart(shopper: Shopper, lines: CartLine[] = []) {
  const cartState = cartStateOf(shopper);
  const next = createCartState();
  // Types that still have lines keep their cart id; groceries without lines get a new one.
  for (const { cart_type } of lines) next.ids[cart_type] = cartState.ids[cart_type];
  // Overwrites the existing object, because callers may hold a reference to it. This also resets
  // the validation, the codes, the tip, the edited order and its payment, so whoever needs one of
  // them must save it first.
  Object.assign(cartState, next, { lines });
}

/**
 * Only the primary card counts. Without one, the balance is 0.
 */
const getPoints = ({ user }: Shopper) => user.loyalty_cards?.find((card) => card.primary_card)?.points_balance ?? 0;

/**
 * An undefined timeslot, as getCart passes it by default, selects the reserved one. A delivery
 * slot with a fee of "5.99" gives 599 cents.
 */
export function getPricingOptions(
  world: World,
  shopper: Shopper,
  withFees: boolean,
  timeslot = reservationOf(shopper)?.timeslot,
): PricingOptions {
  return {
    isDelivery: shopper.user.context?.intent === 'delivery',
    deliveryCents: timeslot?.fulfillment_type === 'delivery' ? toCents(timeslot.delivery_fee) : DEFAULT_DELIVERY_CENTS,
    tip: cartStateOf(shopper).tip,
    points: getPoints(shopper),
    isMember: Boolean(getMembership(world, shopper)),
    withFees,
  };
}

export const getPricedLines = (shopper: Shopper, world: World, cartType?: CartType) => {
  const lines = cartStateOf(shopper).lines.filter(({ cart_type }) => !cartType || cart_type === cartType);
  return priceLines(lines, getShopperCatalog(shopper, world), shopper);
};

/**
 * Decided by the department of the catalog product. An empty list gives false.
 */
export const hasAlcohol = (lines: PricedLine[]) =>
  lines.some(({ catalogProduct }) => catalogProduct.department.kind === 'alcohol');

/** Returns lines that are out of stock or not available in the current shopping mode. */
export const findUnavailable = (lines: PricedLine[], { user }: Shopper, allowsSubstitutes: boolean) =>
  lines.filter(
    ({ product }) =>
      (product.availability?.stock_level === 3 && !allowsSubstitutes) ||
      !isAvailableFor(user.context?.intent ?? 'pickup', product),
  );

/** Returns the order with its current status, without items: the cart contains them. */
function toEditedOrder(world: World, order: Order): Cart['order'] {
  // Runs before the fields are copied, so that the copy has the current status.
  updateStatus(world, order);
  const { order_items, additional_order_items, estimated_totals, offer_progress, ...rest } = order;
  return { ...rest, fulfillment_type: order.fulfillment_type === 'delivery' ? 'delivery' : 'pickup' };
}

/**
 * Adds whole cents, which avoids rounding errors of decimal fractions: "12.99" and "3.49" become
 * 1299 + 349 = 1648, or "16.48".
 */
const sumTotals = (
  partTotals: CartTotals[],
  name: 'total' | 'product_total' | 'tax_total' | 'pre_discount_product_total',
) => toDecimal(partTotals.reduce((sum, part) => sum + toCents(part[name]), 0));

interface CartOptions {
  /** By default, totals include fees after the first validation. */
  withFees?: boolean;
  /** By default, the reserved timeslot. */
  timeslot?: Timeslot;
  /** Returns only this part of a cart with several types. */
  cartType?: CartType;
  /** Type that the shopper is filling: offers and points of the response refer to it. */
  currentType?: CartType;
}

/**
 * Without options, the cart has all types, and the offers and points refer to groceries. With a
 * cartType, only the lines of that type are priced and returned.
 */
export function getCart(shopper: Shopper, world: World, options: CartOptions = {}): Cart {
  const {
    withFees = cartStateOf(shopper).isValidated,
    timeslot,
    cartType,
    currentType = cartType ?? 'grocery',
  } = options;
  const { ids, instanceId, comment, leaveUnattended, codes, order } = cartStateOf(shopper);
  const lines = getPricedLines(shopper, world, cartType);
  const { byId } = getShopperCatalog(shopper, world);
  // The first type is in the list even without lines, so there is at least one part and its
  // position is known. A cart with only catering gives grocery and catering, with an empty grocery
  // part.
  const types = [...new Set<CartType>([cartType ?? 'grocery', ...lines.map(({ line }) => line.cart_type)])];
  const parts = types.map((type) => {
    const partLines = lines.filter(({ line }) => line.cart_type === type);
    // Sees only the lines of its own part, so catering does not help to reach an offer for
    // groceries.
    const discounts = calculateDiscounts(partLines, shopper, byId, codes);
    return {
      type,
      partLines,
      discounts,
      totals: calculateTotals(partLines, discounts, getPricingOptions(world, shopper, withFees, timeslot)),
    };
  });
  const [firstPart] = parts;
  // Cannot happen, as the list of types is never empty; the check tells TypeScript that firstPart
  // is defined.
  if (!firstPart) throw new Error('A cart has at least one part');
  const partTotals = parts.map((part) => part.totals);
  const total = sumTotals(partTotals, 'total');
  // For a total of "21.24", 2124 × 1.15 = 2442.6 is rounded to 2443, or "24.43".
  const toAuthorizationAmount = (amount: string) => toDecimal(Math.round(toCents(amount) * AUTHORIZATION_FACTOR));
  // Undefined if the shopper is filling a type that has no part yet. The reply then lists no offer
  // progress and an offer total of zero.
  const currentPart = parts.find(({ type }) => type === currentType);
  const currentDiscounts = currentPart?.discounts;
  const items: CartItem[] = lines.map((line) => toCartItem(line, shopper, world, ids[line.line.cart_type] ?? 0));
  // The first part supplies the totals that are not added up, such as single fees. It must be
  // spread before the four sums, or its own values would replace them. The cart's id is that of
  // the groceries, even if another type was requested.
  return {
    id: ids.grocery ?? 0,
    href: '/cart',
    cart_instance_id: instanceId,
    ids,
    items,
    ...firstPart.totals,
    product_total: sumTotals(partTotals, 'product_total'),
    pre_discount_product_total: sumTotals(partTotals, 'pre_discount_product_total'),
    tax_total: sumTotals(partTotals, 'tax_total'),
    total,
    carts: Object.fromEntries(
      parts.map(({ type, partLines, totals }) => [
        type,
        {
          id: ids[type],
          authorization_amount: toAuthorizationAmount(totals.total),
          cart_instance_id: instanceId,
          has_alcohol: hasAlcohol(partLines),
          leave_unattended: leaveUnattended,
        },
      ]),
    ),
    cart_totals: Object.fromEntries(parts.map(({ type, totals }) => [type, totals])),
    comment,
    leave_unattended: leaveUnattended,
    has_alcohol: hasAlcohol(lines),
    authorization_amount: toAuthorizationAmount(total),
    order: order && toEditedOrder(world, order),
    offer_progress: currentDiscounts?.progress ?? [],
    offer_total: toDecimal(currentDiscounts?.cents ?? 0),
    credit_total: '0.00',
    points: {
      awarded: Math.floor(toCents(currentPart?.totals.product_total) / 100) + (currentDiscounts?.points ?? 0),
      balance: getPoints(shopper),
    },
    potential_loyalty_savings: toDecimal(lines.reduce((sum, { cardSavings }) => sum + cardSavings, 0)),
    promo_codes: codes,
    promo_codes_total: toDecimal(currentDiscounts?.codeCents ?? 0),
    subscription_total: '0.00',
  };
}
