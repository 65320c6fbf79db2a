import type { StoreProduct } from '../../../shared/records/product';

/** Asks for the product to be added to an order that was placed already. */
export function OrderAddOnControls(_: { product: StoreProduct }) {
  return null;
}
