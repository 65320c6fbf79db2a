import type { Decimal } from '../../shared/records/money';

interface TlExpressPostCheckoutProps {
  isSubscribing: boolean;
  /** What the shopper would have saved. */
  deliveryFee?: Decimal;
  onClick: () => void;
}

/** Offers the membership to who has just ordered. This build has none. */
export function TlExpressPostCheckout(_props: TlExpressPostCheckoutProps) {
  return null;
}
