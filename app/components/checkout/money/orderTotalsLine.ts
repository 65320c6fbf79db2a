import { type Decimal, toCents } from '../../../shared/records/money';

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

export const createLine = (label: string, value: Decimal | number = 0, description?: string): OrderTotalsLine => ({
  type: 'value',
  label,
  value,
  description,
});

/** Returns a negative amount. The server returns discounts with either sign. */
export const toDiscount = (amount?: Decimal | number | null) => 0 - Math.abs(toCents(amount)) / 100;
