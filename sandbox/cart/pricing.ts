import type { CartItem, CartTotals, CartType } from '../../app/shared/records/cart';
import type { Id } from '../../app/shared/records/common';
import type { Line } from '../lines';
import { type CatalogProduct, findCatalogProduct } from '../products/assortment';
import { personalize } from '../products/personalize';
import { taxRate } from '../products/prices';
import { type StoreCatalog, toDecimal } from '../products/storeCatalog';
import type { Shopper, World } from '../world';
import type { DiscountedLine, Discounts } from './discounts';
import { calculateLineCents, getLinePrice } from './linePrices';

export interface CartLine extends Line {
  cart_type: CartType;
}

/** A line with its store product and its price for the shopper. */
export interface PricedLine extends DiscountedLine {
  line: CartLine;
  catalogProduct: CatalogProduct;
  unit: string;
  /** Additional savings with a loyalty card, in cents. */
  cardSavings: number;
}

const hasCard = ({ user }: Shopper) => Boolean(user.loyalty_cards?.length);

/** Omits lines that the store doesn't sell. They stay in the cart for when the shopper returns to another store. */
export function priceLines(lines: CartLine[], goods: StoreCatalog, shopper: Shopper): PricedLine[] {
  return lines.flatMap((line) => {
    const id = line.store_product?.id ?? 0;
    const [product, catalogProduct] = [goods.byId.get(id), findCatalogProduct(id)];
    if (!product || !catalogProduct) return [];
    const { quantity } = line;
    const chosen = line.product_config?.options ?? [];
    const paid = getLinePrice(product, chosen, hasCard(shopper));
    const cents = calculateLineCents(paid, quantity);
    const cardSavings = cents - calculateLineCents(getLinePrice(product, chosen, true), quantity);
    return {
      id: line.id,
      line,
      product,
      catalogProduct,
      quantity,
      cents,
      unit: toDecimal(paid.cents / paid.quantity),
      cardSavings,
    };
  });
}

export function toCartItem(
  { line, product, unit, cents }: PricedLine,
  shopper: Shopper,
  world: World,
  cart_id: Id,
): CartItem {
  return {
    id: line.id,
    item_type: 'store_product',
    store_product: personalize(product, shopper, world),
    quantity: line.quantity,
    order_by_weight: product.order_by_weight,
    product_config: line.product_config as CartItem['product_config'],
    cart_type: line.cart_type,
    cart_id,
    comment: line.comment ?? '',
    allow_substitutions: line.allow_substitutions ?? shopper.user.always_allow_substitution ?? true,
    checked: line.checked ?? false,
    unit_price: unit,
    subtotal: toDecimal(cents),
  };
}

export interface PricingOptions {
  isDelivery: boolean;
  deliveryCents: number;
  /** Either a percentage or an amount. */
  tip: { percent: string | null; cents: number | null };
  /** Balance of the loyalty card. */
  points?: number;
  /** Member of Trellisco Express. */
  isMember?: boolean;
  /** Includes fees and taxes. They are unknown before the first validation. */
  withFees: boolean;
}

/** In cents. Members get free delivery from this total on. */
export const FREE_DELIVERY_MINIMUM = 3500;

const FEE_CENTS = { bags: 10, bottle: 5, service: 199 };
/** Discount for carts from this total on, if the loyalty card has enough points. */
const REWARD = { points: 1000, from: 5000, cents: 250 };

const sum = <Entry>(entries: Entry[], value: (entry: Entry) => number) =>
  entries.reduce((total, entry) => total + value(entry), 0);

function calculateFees(lines: PricedLine[], { isDelivery }: PricingOptions): Record<string, number> {
  const bottles = sum(lines, ({ catalogProduct, quantity }) =>
    catalogProduct.flags.has('deposit') ? quantity * Number(catalogProduct.size.match(/^(\d+) ct/)?.[1] ?? 1) : 0,
  );
  return {
    ...(isDelivery ? { service_fee: FEE_CENTS.service } : { bags_fee: FEE_CENTS.bags }),
    ...(bottles && { bottle_deposit: bottles * FEE_CENTS.bottle }),
  };
}

export function calculateTotals(lines: PricedLine[], { cents: less }: Discounts, way: PricingOptions): CartTotals {
  const products = sum(lines, ({ cents }) => cents);
  const reward = (way.points ?? 0) >= REWARD.points && products >= REWARD.from ? REWARD.cents : 0;
  const toPay = products - less - reward;
  const fees = lines.length && way.withFees ? calculateFees(lines, way) : {};
  const share = products ? toPay / products : 0;
  const taxes = way.withFees
    ? Math.round(sum(lines, ({ catalogProduct, cents }) => (cents * share * taxRate(catalogProduct)) / 100))
    : 0;
  const tipOf = (percent: number) => Math.round((toPay * percent) / 100);
  const tip = way.tip.cents ?? (way.tip.percent ? tipOf(Number(way.tip.percent)) : 0);
  const isFree = way.isMember && products >= FREE_DELIVERY_MINIMUM;
  const reached = lines.length && way.isDelivery && !isFree ? way.deliveryCents : 0;
  const additional = way.withFees && reached ? { ...fees, delivery_fee: reached } : fees;
  return {
    additional_fees: Object.fromEntries(Object.entries(additional).map(([name, cents]) => [name, toDecimal(cents)])),
    delivery_fee: way.isDelivery ? toDecimal(reached) : null,
    pickup_fee: way.isDelivery ? null : '0.00',
    pre_discount_product_total: toDecimal(products),
    product_total: toDecimal(toPay),
    reward_discounts: { gatherandgain: toDecimal(reward) },
    tax_total: toDecimal(taxes),
    tip_options: Object.fromEntries([5, 10, 15].map((percent) => [percent, toDecimal(tipOf(percent))])),
    tip_percent: way.tip.percent,
    tip_total: way.tip.percent === null && way.tip.cents === null ? null : toDecimal(tip),
    total: toDecimal(toPay + reached + sum(Object.values(fees), (cents) => cents) + taxes + tip),
  };
}
