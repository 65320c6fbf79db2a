import type { Offer } from '../../shared/records/offer';

/** One offer or coupon in a grid of products. */
export function OfferCell(_: { offer: Offer; promotedMedia?: unknown; location?: string }) {
  return null;
}

/** A collection that is promoted inside a grid of products. */
export function PromoCollectionCell(_: { promoCollection: unknown; promotedMedia?: unknown; location?: string }) {
  return null;
}

/** The coupon that goes with a product, with a button to clip it. */
export function RelatedCoupon(_: { coupon: Offer; location?: string }) {
  return null;
}
