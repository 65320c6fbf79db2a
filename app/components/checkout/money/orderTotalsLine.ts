import { type Decimal, toCents } from '../../../shared/records/money';

/** A line of what a cart or an order costs. Discounts are negative. */
export type OrderTotalsLine =
  | { type: 'divider' }
  | {
      type: 'value';
      label: string;
      value: number | Decimal;
      description?: string;
      /** Explains the line, on demand. */
      tooltip?: string;
      /** What a fee cost before a discount. */
      previousValue?: number;
      /** Nothing to pay reads as "Free". */
      showFreeIfZero?: boolean;
      /** What the line is made of. */
      subItems?: { label: string; value: number; description?: string }[];
    };

export const createLine = (label: string, value: Decimal | number = 0, description?: string): OrderTotalsLine => ({
  type: 'value',
  label,
  value,
  description,
});

/** What is taken off, however the server writes it. */
export const toDiscount = (amount?: Decimal | number | null) => 0 - Math.abs(toCents(amount)) / 100;
