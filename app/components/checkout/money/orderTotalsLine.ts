import type { Cart, CartTotals } from '../../../shared/records/cart';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { OrderTotals } from '../../../shared/records/order';
import { texts } from './texts';

/** Discounts have negative values. */
export type OrderTotalsLine =
  | { type: 'divider' }
  | {
      type: 'value';
      label: string;
      value: number | Decimal;
      description?: string;
      tooltip?: string;
      /** Amount before a discount. */
      previousValue?: number;
      /** Shows "Free" instead of $0.00. */
      showFreeIfZero?: boolean;
      /** Parts of the amount. */
      subItems?: { label: string; value: number; description?: string }[];
    };

export type ValueLine = Extract<OrderTotalsLine, { type: 'value' }>;

/** Amounts of a cart or an order. Their names are the same in both records. */
export type Totals = Partial<CartTotals & Omit<OrderTotals, keyof CartTotals> & Pick<Cart, 'promo_codes_total'>>;

export const createLine = (label: string, value?: Decimal | number | null, description?: string): ValueLine => ({
  type: 'value',
  label,
  value: value ?? 0,
  description,
});

/** The server returns discounts with either sign. */
export const createDiscountLine = (label: string, amount?: Decimal) =>
  createLine(label, 0 - Math.abs(toCents(amount)) / 100);

/**
 * Returns the lines of a cart or an order, including those of 0. Without `total` they add up to it, in the order in which
 * all pages show them. A line that is added here appears on every page that doesn't exclude it from `getTotalParts`.
 */
export const createTotalsLines = (totals: Totals, rewards: ValueLine[] = [], fees: ValueLine[] = []) => ({
  itemTotal: createLine(texts.itemTotal, totals.pre_discount_product_total),
  credits: createDiscountLine(texts.creditsApplied, totals.credit_total),
  offers: createDiscountLine(texts.offerDiscount, totals.offer_total),
  refund: createDiscountLine(texts.refundTotal, totals.refund_total),
  rewards,
  tip: createLine(texts.tip, totals.tip_total),
  subscription: createLine(texts.subscriptionTotal, totals.subscription_total),
  tax: createLine(texts.tax, totals.tax_total),
  fees,
  total: createLine(texts.total, totals.total),
});

export type TotalsLines = ReturnType<typeof createTotalsLines>;

/** Returns the lines that add up to the total, except those with the given names. */
export const getTotalParts = (lines: TotalsLines, ...excluded: (keyof TotalsLines)[]): ValueLine[] =>
  Object.entries(lines).flatMap(([name, line]) => (['total', ...excluded].includes(name) ? [] : line));

/** A part of the offers' discount. */
export const createPromoCodesLine = ({ promo_codes_total }: Totals) =>
  createDiscountLine(texts.promoCodeApplied, promo_codes_total);

export const isZero = ({ value }: ValueLine) => toCents(value) === 0;

/** Keeps free fees and the lines in `kept`. */
export const omitZeros = (lines: readonly ValueLine[], kept: readonly ValueLine[] = []) =>
  lines.filter((line) => line.showFreeIfZero || !isZero(line) || kept.includes(line));

const DIVIDER: OrderTotalsLine = { type: 'divider' };

/** Shows the lines, if any, as a separate group. */
export const separate = (lines: readonly ValueLine[]): OrderTotalsLine[] =>
  lines.length ? [DIVIDER, ...lines, DIVIDER] : [];
