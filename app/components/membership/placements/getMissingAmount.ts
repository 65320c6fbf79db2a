import { formatCurrency } from '../../../shared/kit/currency';
import { type Decimal, toCents } from '../../../shared/records/money';

/** Returns the amount missing for free delivery, for example "$14.50", or an empty string. */
export function getMissingAmount(minimum: number, cartTotal?: Decimal) {
  const cents = toCents(minimum) - toCents(cartTotal);
  return cents > 0 ? formatCurrency(cents / 100) : '';
}
