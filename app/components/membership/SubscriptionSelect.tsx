/** Offers the retailer's own plans with an order. This build has none. */
export function SubscriptionSelect() {
  return null;
}
