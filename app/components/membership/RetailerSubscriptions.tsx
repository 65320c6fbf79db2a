interface RetailerSubscriptionsProps {
  /** Stands in the field for gift codes. */
  initialSubscriptionCode: string;
  onAddSubscriptionPlanClick: () => void;
  onRedeemSubscriptionSuccess: () => void;
}

/** In the account: the shopper's subscriptions to the retailer's own plans. */
export function RetailerSubscriptions(_: RetailerSubscriptionsProps) {
  return null;
}
