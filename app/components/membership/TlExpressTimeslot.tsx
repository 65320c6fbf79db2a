import type { Decimal } from '../../shared/records/money';

/** Offers the membership beside the delivery times. This build has none. */
export function TlExpressTimeslot(_props: { cartTotal?: Decimal; useTlTheme: boolean }) {
  return null;
}
