import type { StoreProduct } from '../../../shared/records/product';

/** Tells the shopper when the price of a product falls. */
export function PriceAlertButton(_: { product: StoreProduct; small?: boolean; source?: string }) {
  return null;
}
