/*
 * Offers a button on a product that opens the confirmation dialog for an add-on request, loading
 * the dialog's code on the first click.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { texts } from '../../account/orders/texts';

/** Button that requests a product for a placed order. */
export const OrderAddOnControls = observer(function OrderAddOnControls({ product }: { product: StoreProduct }) {
  const { modals, router } = useServices();
  const { confirmHeadline, requestAddOn } = texts.orderAddOn;
  // The order is taken from the current route's parameters at the time of the click, so the button
  // belongs on pages whose state carries an order.
  const confirm = () =>
    modals.open(
      () => import('./ConfirmAddOnDialog').then((code) => code.ConfirmAddOnDialog),
      { product, order: router.globals.params.order },
      { backdrop: 'static', label: confirmHeadline },
    );
  return <Button onClick={confirm}>{requestAddOn}</Button>;
});
