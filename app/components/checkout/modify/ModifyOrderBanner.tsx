import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';

const OrderBanner = lazyComponent(() => loadActionsQuietly().then((code) => code.OrderBanner));

/** Shown in order edit mode. Lets the shopper discard the changes. */
export const ModifyOrderBanner = observer(function ModifyOrderBanner() {
  const { appEventBus, cartService } = useServices();
  const order = cartService.fields?.order;
  const id = order?.id;
  // Ends order edit mode if the shopper has abandoned it.
  useEffect(() => appEventBus.emit('auto-cancel-modification'), [appEventBus, id]);
  return order ? <OrderBanner order={order} /> : null;
});
