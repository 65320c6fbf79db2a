import { formatCurrency } from '../../../shared/kit/currency';
import { type Decimal, toCents } from '../../../shared/records/money';

/** What a cart still lacks to be brought for nothing, as "$14.50"; an empty text when nothing is missing. */
export function getMissingAmount(minimum: number, cartTotal?: Decimal) {
  const cents = toCents(minimum) - toCents(cartTotal);
  return cents > 0 ? formatCurrency(cents / 100) : '';
}
