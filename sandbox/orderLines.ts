/*
 * Prices the lines of an order and adds them up. `productOf` finds the product, `orderLine` turns
 * it into a priced line, and `totalsOf` sums such lines with tax and fees. Calculations run in
 * cents and become text through `money` in the result.
 */
import { toCents } from '../app/shared/records/money';
import type { OrderItem, OrderTotals } from '../app/shared/records/order';
import type { StoreProduct } from '../app/shared/records/product';
import { goodById } from './goods/assortment';
import { taxRate } from './goods/prices';
import { money, storeGoods } from './goods/records';
import { notFound, type World } from './world';

/** Where a product is looked up that a store doesn't sell. */
const ELSEWHERE = [312, 118];

export function productOf({ shopUrl }: World, storeId: number, id: number): StoreProduct {
  // The shopper's own store comes first, so its price wins over those of the other stores.
  const product = [storeId, ...ELSEWHERE].map((store) => storeGoods(store, shopUrl).byId.get(id)).find(Boolean);
  if (!product) throw notFound('Product');
  return product;
}

/**
 * Gives the cents for one piece and may return a fraction. At 3 for 5.00 that is 166.67, which
 * `orderLine` rounds only after multiplying, so 3 pieces cost 500 cents and not 501. A missing or
 * zero quantity counts as 1.
 */
const unitCents = ({ sale_price, sale_quantity, base_price, base_quantity }: StoreProduct) =>
  sale_price ? toCents(sale_price) / (sale_quantity || 1) : toCents(base_price) / (base_quantity || 1);

/** A line of an order, priced. */
export function orderLine(
  store_product: StoreProduct,
  quantity: number,
  line_number: string,
  changes: Partial<OrderItem> = {},
): OrderItem {
  // The subtotal uses the actual quantity if `changes` has one: at 400 cents, 2 ordered but 1.5
  // received cost 600. `changes` is spread last, so its fields replace the calculated ones.
  const unit = unitCents(store_product);
  return {
    id: store_product.id,
    item_type: 'store_product',
    store_product,
    quantity,
    actual_quantity: quantity,
    line_number,
    unit_price: money(unit),
    sub_total: money(Math.round(unit * (changes.actual_quantity ?? quantity))),
    status: 'original',
    uom: (store_product.display_uom ?? 'ea').toUpperCase(),
    customer_comment: '',
    allow_substitutions: true,
    product_config: null,
    order_by_weight: store_product.order_by_weight,
    ...changes,
  };
}

/** The totals of lines, with the fees of how they reach the shopper. */
export function totalsOf(lines: OrderItem[], { isDelivery = false, tip = 0, refund = 0 } = {}): OrderTotals {
  // Rounds once, after adding: taxes of 10.4 and 10.4 cents give 21, where rounding each would
  // give 20.
  const sum = (value: (line: OrderItem) => number) => Math.round(lines.reduce((total, line) => total + value(line), 0));
  const products = sum(({ sub_total }) => toCents(sub_total));
  const tax = sum(({ sub_total, store_product }) => {
    // A line without a known product is taxed with 0.
    const good = goodById(store_product?.id ?? 0);
    return good ? (toCents(sub_total) * taxRate(good)) / 100 : 0;
  });
  const fees: Record<string, string> = isDelivery
    ? { delivery_fee: '3.99', service_fee: '1.99' }
    : { pickup_fee: '0.00', bags_fee: '0.10' };
  // The fees are 598 cents for delivery and 10 for pickup. With products for 2000, tax of 100 and
  // a tip of 300, a delivery totals 2998. `tip` and `refund` are cents too.
  const fee = Object.values(fees).reduce((total, one) => total + toCents(one), 0);
  return {
    pre_discount_product_total: money(products),
    product_total: money(products),
    credit_total: '0.00',
    offer_total: '0.00',
    refund_total: money(refund),
    tip_total: money(tip),
    subscription_total: '0.00',
    tax_total: money(tax),
    total: money(products + tax + fee + tip - refund),
    fees,
    reward_discounts: {},
    ...fees,
  };
}
