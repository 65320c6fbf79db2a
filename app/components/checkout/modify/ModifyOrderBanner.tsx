import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { loadActionsQuietly, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';

const OrderBanner = lazyComponent(() => loadActionsQuietly().then((code) => code.OrderBanner));

/** Says that the cart holds a placed order that is being changed, and lets the shopper stop. */
export const ModifyOrderBanner = observer(function ModifyOrderBanner() {
  const { appEventBus, cartService } = useServices();
  const order = cartService.fields?.order;
  const id = order?.id;
  // A change that the shopper has walked away from ends by itself.
  useEffect(() => appEventBus.emit('auto-cancel-modification'), [appEventBus, id]);
  return order ? <OrderBanner order={order} /> : null;
});
