/*
 * Sorts a copy by numeric `id`, highest first: 3, 10, 7 become 10, 7, 3.
 */
import type { PaymentInstrument } from '../../../shared/records/payment';

export const newestFirst = (cards: readonly PaymentInstrument[]) =>
  [...cards].sort((one, other) => Number(other.id) - Number(one.id));
