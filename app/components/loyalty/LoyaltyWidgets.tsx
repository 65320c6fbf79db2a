import type { StoreProduct } from '../../shared/records/product';

/** The points that a product earns. */
export function ProductPoints(_: { product: StoreProduct }) {
  return null;
}

/** Invites shoppers without a card to the loyalty programme. */
export function LoyaltyOptInPlacement(_: { infoBox?: boolean }) {
  return null;
}

/** What the shopper would save with a loyalty card. */
export function LoyaltyPlacement(_: { savings?: string; location?: string }) {
  return null;
}

export function CartRewardsTile(_: { titleText?: string; value?: string; content?: string }) {
  return null;
}
