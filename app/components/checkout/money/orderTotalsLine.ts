import type { Decimal } from '../../../shared/records/money';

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
