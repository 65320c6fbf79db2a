/*
 * Listens for `priceAlertChange` events and lays the last one for this product over the record
 * passed in. The event goes into state, and the memo merges it on the next render.
 */
import { useEffect, useMemo, useState } from 'react';
import { type Id, sameId } from '../../../shared/records/common';
import type { PriceAlert } from '../../../shared/records/priceAlert';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';

/** Returns the product with its current price alert, which other components may have changed. */
export function useCurrentPriceAlert<Product extends Pick<StoreProduct, 'id' | 'price_alert'> | undefined>(
  product: Product,
): Product {
  const { rootScope } = useServices();
  const [latestChange, setLatestChange] = useState<{ productId: Id; priceAlert: PriceAlert | null }>();
  const id = product?.id;
  useEffect(
    () =>
      rootScope.on('priceAlertChange', (change) => {
        if (sameId(change.productId, id)) setLatestChange(change);
      }),
    [id, rootScope],
  );
  // Checks the id again, because after a switch to another product the state still holds the
  // former product's change. The record is copied and not modified.
  return useMemo(
    () =>
      product && latestChange && sameId(latestChange.productId, id)
        ? { ...product, price_alert: latestChange.priceAlert }
        : product,
    [product, latestChange, id],
  );
}
