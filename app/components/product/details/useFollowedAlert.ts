/*
 * Keeps the last `priceAlertChange` event that concerns the given product and returns a copy of
 * the product with that alert. Without such an event, the caller gets its own object back.
 */
import { useEffect, useMemo, useState } from 'react';
import { type Id, sameId } from '../../../shared/records/common';
import type { PriceAlert } from '../../../shared/records/priceAlert';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';

/** The product with its price alert as it is now: it is changed here and elsewhere on the page. */
export function useFollowedAlert<Product extends Pick<StoreProduct, 'id' | 'price_alert'> | undefined>(
  product: Product,
): Product {
  const { rootScope } = useServices();
  const [changed, setChanged] = useState<{ productId: Id; priceAlert: PriceAlert | null }>();
  const id = product?.id;
  // React runs the value returned by `on` as the cleanup, when the id changes or the component
  // unmounts.
  useEffect(
    () =>
      rootScope.on('priceAlertChange', (change) => {
        if (sameId(change.productId, id)) setChanged(change);
      }),
    [id, rootScope],
  );
  return useMemo(
    () =>
      product && changed && sameId(changed.productId, id) ? { ...product, price_alert: changed.priceAlert } : product,
    [product, changed, id],
  );
}
