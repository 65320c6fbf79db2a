/*
 * Turns product ids and quantities into priced order items and totals, reusing the pricing and
 * discount code of the cart. At the center is priceOrder, which prices the lines against a store's
 * catalog, calculates discounts, and reshapes the results into the form of an order. Finished
 * totals can then be adjusted by waiveDeliveryFee and addExtraCharges, which don't modify their
 * input. Amounts are decimal strings in the records and are converted to cents for arithmetic.
 */
import type { CartTotals } from '../../app/shared/records/cart';
import { toCents } from '../../app/shared/records/money';
import type { Order, OrderItem, OrderTotals } from '../../app/shared/records/order';
import type { StoreProduct } from '../../app/shared/records/product';
import { calculateDiscounts } from '../cart/discounts';
import {
  type CartLine,
  calculateTotals,
  FREE_DELIVERY_MINIMUM,
  type PricingOptions,
  priceLines,
  toCartItem,
} from '../cart/pricing';
import type { ExtraCharges } from '../data/orders';
import { HOME_STORE } from '../data/stores';
import { getStoreCatalog } from '../products/requestContext';
import { toDecimal } from '../products/storeCatalog';
import { notFound, type Shopper, type World } from '../world';

/** Returns the product of the store or, if the store doesn't sell it, of the home store. */
export function findProduct(world: World, storeId: number, id: number): StoreProduct {
  const product = getStoreCatalog(storeId, world).byId.get(id) ?? getStoreCatalog(HOME_STORE, world).byId.get(id);
  if (!product) throw notFound('Product');
  return product;
}

/** An ordered line with the result of picking. */
export type OrderedLine = CartLine &
  Partial<Pick<OrderItem, 'line_number' | 'status' | 'actual_quantity' | 'customer_comment' | 'child_order_item'>>;

/**
 * The other fields come last and replace the defaults, even when they are explicitly undefined.
 * Fallbacks such as the status "original" are therefore applied in priceOrder.
 */
export const createOrderLine = (id: number, quantity: number, otherFields: Partial<OrderedLine> = {}): OrderedLine => ({
  id,
  item_type: 'store_product',
  store_product: { id },
  quantity,
  product_config: null,
  cart_type: 'grocery',
  ...otherFields,
});

/**
 * Applies to callers that pass no pricing, such as purchases and add-ons; others override single
 * options.
 */
const DEFAULT_PRICING: PricingOptions = {
  isDelivery: false,
  deliveryCents: 399,
  tip: { percent: null, cents: null },
  withFees: true,
};

interface PurchaseContext {
  world: World;
  shopper: Shopper;
  storeId: number;
  pricing?: Partial<PricingOptions>;
  codes?: string[];
}

/**
 * The product totals of a cart include subscriptions, which an order lists separately. With 4900
 * subscription cents, a product_total of "60.00" becomes "11.00" and subscription_total "49.00",
 * while the total stays the same because the shopper still pays both.
 */
export function toOrderTotals(
  { additional_fees, delivery_fee, pickup_fee, tip_total, reward_discounts, ...rest }: CartTotals,
  offerCents: number,
  subscriptionCents = 0,
): OrderTotals {
  const withoutSubscriptions = (total: string) => toDecimal(toCents(total) - subscriptionCents);
  const fees = { ...(additional_fees as Record<string, string>) };
  // A fee that is missing from the cart totals gets no entry. Fees that exist appear twice in the
  // result, inside `fees` and as top-level fields, so code changing one must change both.
  if (delivery_fee) fees.delivery_fee = delivery_fee;
  if (pickup_fee) fees.pickup_fee = pickup_fee;
  return {
    pre_discount_product_total: withoutSubscriptions(rest.pre_discount_product_total),
    product_total: withoutSubscriptions(rest.product_total),
    credit_total: '0.00',
    offer_total: toDecimal(offerCents),
    tip_total: tip_total ?? '0.00',
    subscription_total: toDecimal(subscriptionCents),
    tax_total: rest.tax_total,
    total: rest.total,
    reward_discounts: reward_discounts as Record<string, string>,
    fees,
    ...fees,
  };
}

/** Returns order items, totals and offer progress. */
export function priceOrder(
  lines: OrderedLine[],
  { world, shopper, storeId, pricing, codes = [] }: PurchaseContext,
): Pick<Order, 'order_items' | 'offer_progress'> & { estimated_totals: OrderTotals } {
  const catalog = getStoreCatalog(storeId, world);
  // Charges for what was picked: with 3 ordered and 2 picked, 2 are priced. The `??` keeps a
  // picked quantity of 0, which `||` would replace with the ordered one.
  const pickedLines = lines.map((line) => ({ ...line, quantity: line.actual_quantity ?? line.quantity }));
  const pricedLines = priceLines(pickedLines, catalog, shopper);
  const discounts = calculateDiscounts(pricedLines, shopper, catalog.byId, codes);
  const subscriptions = pricedLines.filter(({ product }) => product.product_type === 'subscription');
  const subscriptionCents = subscriptions.reduce((sum, { cents }) => sum + cents, 0);
  return {
    order_items: pricedLines.map((pricedLine, index): OrderItem => {
      // Finds the original line, which still has the ordered quantity, by object identity instead
      // of product id. Two lines of the same product thus keep their own numbers and comments,
      // provided that priceLines passes on the line objects it received.
      const line = lines[pickedLines.indexOf(pricedLine.line)] as OrderedLine;
      const item = toCartItem(pricedLine, shopper, world, 0);
      return {
        ...item,
        ext_id: pricedLine.product.ext_id,
        quantity: line.quantity,
        actual_quantity: pricedLine.quantity,
        line_number: line.line_number ?? String(index + 1),
        sub_total: item.subtotal,
        status: line.status ?? 'original',
        uom: (pricedLine.product.display_uom ?? 'ea').toUpperCase(),
        customer_comment: line.customer_comment ?? item.comment,
        child_order_item: line.child_order_item,
      };
    }),
    estimated_totals: toOrderTotals(
      calculateTotals(pricedLines, discounts, { ...DEFAULT_PRICING, ...pricing }),
      discounts.cents,
      subscriptionCents,
    ),
    offer_progress: discounts.progress,
  };
}

/** Refunds the delivery fee to a shopper who became a member with the order. */
export function waiveDeliveryFee(totals: OrderTotals): OrderTotals {
  const cents = toCents(totals.fees?.delivery_fee);
  // Returns the totals unchanged if no fee was charged or the products, before discounts, are
  // below the minimum.
  if (!cents || toCents(totals.pre_discount_product_total) < FREE_DELIVERY_MINIMUM) return totals;
  const freeDelivery = { delivery_fee: toDecimal(0) };
  return {
    ...totals,
    ...freeDelivery,
    fees: { ...totals.fees, ...freeDelivery },
    total: toDecimal(toCents(totals.total) - cents),
  };
}

const toDecimals = (cents: Record<string, number> = {}) =>
  Object.fromEntries(Object.entries(cents).map(([name, value]) => [name, toDecimal(value)]));

/** Adds the charges to the totals. */
export function addExtraCharges(
  totals: OrderTotals,
  { tip = 0, credit = 0, refund = 0, reward = 0, ...otherCharges }: ExtraCharges,
) {
  // Charges are in cents. A total of "50.00" with 200 in fees, a tip of 500 and a credit of 300
  // becomes 5400 cents. Since the tip is added to the total but replaces tip_total, the given
  // totals must not include a tip yet.
  const extraFees = Object.values(otherCharges.fees ?? {}).reduce((sum, cents) => sum + cents, 0);
  // The original fees are listed, and win over fees of the same name, but don't count toward the
  // total.
  const fees = { ...totals.fees, ...toDecimals(otherCharges.fees), ...toDecimals(otherCharges.originalFees) };
  return {
    ...totals,
    ...fees,
    fees,
    tip_total: toDecimal(tip),
    credit_total: toDecimal(credit),
    ...(refund && { refund_total: toDecimal(refund) }),
    ...(reward && { reward_discounts: { gatherandgain: toDecimal(reward) } }),
    total: toDecimal(toCents(totals.total) + extraFees + tip - credit - refund - reward),
  };
}
