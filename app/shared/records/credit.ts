import type { Decimal } from './money';

/** Store credit of a shopper. */
export interface Credit {
  remaining: Decimal;
  /** Local time, "2024-03-05T00:00:00". */
  timestamp: string;
  customer_note: string;
}
