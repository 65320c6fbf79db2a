import type { Decimal } from '../../shared/records/money';

/** Offers the membership with an order. This build has none. */
export function TlExpressCheckout(_props: { cartTotal?: Decimal }) {
  return null;
}
