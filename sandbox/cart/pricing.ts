/*
 * Turns cart lines into prices and totals. priceLines comes first and attaches the product and the
 * price in cents to each line. The discounts are calculated from its result, and calculateTotals
 * then needs both the priced lines and these discounts. toCartItem formats a single priced line
 * for the response. Sums are done in cents, and toDecimal makes strings of them only for the
 * output.
 */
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
  /**
   * Price of one piece for display. Multiplying it doesn't give back the price of the line: with
   * "3 for $10" it comes from 1000 / 3, while 3 pieces cost exactly 1000 cents.
   */
  unitPrice: string;
  /** Additional savings with a loyalty card, in cents. */
  cardSavings: number;
}

const hasCard = ({ user }: Shopper) => Boolean(user.loyalty_cards?.length);

/** Omits lines that the store doesn't sell. They stay in the cart for when the shopper returns to another store. */
export function priceLines(lines: CartLine[], catalog: StoreCatalog, shopper: Shopper): PricedLine[] {
  return lines.flatMap((line) => {
    const id = line.store_product?.id ?? 0;
    const [product, catalogProduct] = [catalog.byId.get(id), findCatalogProduct(id)];
    // Both are needed: the product has the store's price, the catalog product the size, flags and
    // tax rate.
    if (!product || !catalogProduct) return [];
    const { quantity } = line;
    const selectedOptions = line.product_config?.options ?? [];
    const linePrice = getLinePrice(product, selectedOptions, hasCard(shopper));
    const cents = calculateLineCents(linePrice, quantity);
    // Difference to the price with a card. It is 0 for card holders, for whom both prices are the
    // same.
    const cardSavings = cents - calculateLineCents(getLinePrice(product, selectedOptions, true), quantity);
    return {
      id: line.id,
      line,
      product,
      catalogProduct,
      quantity,
      cents,
      unitPrice: toDecimal(linePrice.cents / linePrice.quantity),
      cardSavings,
    };
  });
}

export function toCartItem(
  { line, product, unitPrice, cents }: PricedLine,
  shopper: Shopper,
  world: World,
  cart_id: Id,
): CartItem {
  // For substitutions, the choice on the line wins, even if it is false, then the shopper's
  // setting. Without either, they are allowed.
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
    unit_price: unitPrice,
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
  // A pack counts by its size: 2 packs of "12 ct" are 24 bottles and cost 24 * 5 = 120 cents.
  // Sizes in another form count as one bottle.
  const bottleCount = sum(lines, ({ catalogProduct, quantity }) =>
    catalogProduct.flags.has('deposit') ? quantity * Number(catalogProduct.size.match(/^(\d+) ct/)?.[1] ?? 1) : 0,
  );
  return {
    ...(isDelivery ? { service_fee: FEE_CENTS.service } : { bags_fee: FEE_CENTS.bags }),
    ...(bottleCount && { bottle_deposit: bottleCount * FEE_CENTS.bottle }),
  };
}

export function calculateTotals(
  lines: PricedLine[],
  { cents: discountCents }: Discounts,
  options: PricingOptions,
): CartTotals {
  const productCents = sum(lines, ({ cents }) => cents);
  // Compares the price before discounts, so using a coupon can't cost the shopper the reward.
  const rewardCents = (options.points ?? 0) >= REWARD.points && productCents >= REWARD.from ? REWARD.cents : 0;
  const discountedCents = productCents - discountCents - rewardCents;
  const fees = lines.length && options.withFees ? calculateFees(lines, options) : {};
  // Spreads the discounts evenly over the lines for the tax. With 6000 left of 8000 cents the
  // ratio is 0.75, and a line of 1000 cents at 8 percent adds 60 cents. A cart worth nothing gets
  // 0 instead of a division by zero.
  const discountRatio = productCents ? discountedCents / productCents : 0;
  const taxCents = options.withFees
    ? Math.round(sum(lines, ({ catalogProduct, cents }) => (cents * discountRatio * taxRate(catalogProduct)) / 100))
    : 0;
  const calculateTip = (percent: number) => Math.round((discountedCents * percent) / 100);
  // A fixed amount goes before a percentage, even an amount of 0. The percentage refers to the
  // discounted products, without fees and taxes.
  const tipCents = options.tip.cents ?? (options.tip.percent ? calculateTip(Number(options.tip.percent)) : 0);
  const isFree = options.isMember && productCents >= FREE_DELIVERY_MINIMUM;
  const deliveryCents = lines.length && options.isDelivery && !isFree ? options.deliveryCents : 0;
  // Only for the list of fees in the response. The total adds deliveryCents separately and
  // therefore sums up fees, or delivery would be charged twice.
  const additionalFees = options.withFees && deliveryCents ? { ...fees, delivery_fee: deliveryCents } : fees;
  return {
    additional_fees: Object.fromEntries(
      Object.entries(additionalFees).map(([name, cents]) => [name, toDecimal(cents)]),
    ),
    delivery_fee: options.isDelivery ? toDecimal(deliveryCents) : null,
    pickup_fee: options.isDelivery ? null : '0.00',
    pre_discount_product_total: toDecimal(productCents),
    product_total: toDecimal(discountedCents),
    reward_discounts: { gatherandgain: toDecimal(rewardCents) },
    tax_total: toDecimal(taxCents),
    tip_options: Object.fromEntries([5, 10, 15].map((percent) => [percent, toDecimal(calculateTip(percent))])),
    tip_percent: options.tip.percent,
    tip_total: options.tip.percent === null && options.tip.cents === null ? null : toDecimal(tipCents),
    total: toDecimal(
      discountedCents + deliveryCents + sum(Object.values(fees), (cents) => cents) + taxCents + tipCents,
    ),
  };
}
