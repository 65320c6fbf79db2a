import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';

const OrderBanner = lazyComponent(() => loadActionsQuietly().then((code) => code.OrderBanner));

/** Shown in order edit mode. Lets the shopper discard the changes. */
export const ModifyOrderBanner = observer(function ModifyOrderBanner() {
  const { cartService, rootScope } = useServices();
  const order = cartService.fields?.order;
  const id = order?.id;
  // Ends order edit mode if the shopper has abandoned it.
  useEffect(() => rootScope.broadcast('checkOrderEdit'), [id, rootScope]);
  return order ? <OrderBanner order={order} /> : null;
});
