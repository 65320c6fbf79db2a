/*
 * Orders cards by descending numeric `id` and leaves the given array unchanged; "10" comes before
 * "9".
 */
import type { PaymentInstrument } from '../../../shared/records/payment';

export const sortNewestFirst = (cards: readonly PaymentInstrument[]) =>
  [...cards].sort((one, other) => Number(other.id) - Number(one.id));
