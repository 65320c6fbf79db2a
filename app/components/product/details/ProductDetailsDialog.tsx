/*
 * Fetches a product by its id and shows its details in a dialog. The header and the content are
 * rendered at once and receive an undefined product until the fetch succeeds. A failure is handled
 * in an effect, which picks the reaction by HTTP status.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import { getContextKey } from '../../../platform/session/contextCache';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import type { ProductPlacement } from '../../../shared/records/product';
import { showNotFound } from '../../../shell/page';
import { useServices } from '../../../shell/services';
import { ShopModalHeader } from '../../nav/simpleHeaders/ShopModalHeader';
import { ProductDetails } from './ProductDetails';
import type { ProductDetailsOptions } from './productDetailsModal';

interface ProductDetailsDialogProps extends DialogProps<unknown> {
  productId: Id;
  options: ProductDetailsOptions;
  placement: ProductPlacement;
}

export const ProductDetailsDialog = observer(function ProductDetailsDialog({
  productId,
  options,
  placement,
  dismiss,
}: ProductDetailsDialogProps) {
  const services = useServices();
  // The key joins the product's id and the session context, so a change of either one fetches the
  // product again.
  const { value: product, failure } = useFetched(`${productId} ${getContextKey(services)}`, () =>
    services.productsService.getProduct(productId),
  );
  // Wrapped so that a new `dismiss` function from the parent does not run the failure effect
  // again.
  const close = useEffectEvent(() => dismiss());

  useEffect(() => {
    if (!failure) return;
    const { status } = readApiError(failure);
    if (status === 404) return showNotFound(services);
    // Other errors were shown by the request.
    if (status === 403) services.errorInspector.showError(failure);
    // Reached after every failure except a 404. A 403 is shown first and then closes the dialog as
    // well.
    close();
  }, [failure, services]);

  return (
    <>
      <ShopModalHeader product={product} placement={placement} dismiss={dismiss} />
      <ProductDetails {...options} product={product} placement={placement} isModal />
    </>
  );
});
