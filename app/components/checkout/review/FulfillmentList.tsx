/** Sums up how the order or the list will be filled, beside its lines. */
export function FulfillmentList(_: { checkoutCartContinue?: () => void }) {
  return null;
}
