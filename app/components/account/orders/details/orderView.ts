import type { Order } from '../../../../shared/records/order';
import { type Services, useServices } from '../../../../shell/services';
import { type OrderActions, useOrderActions } from '../changes/useOrderActions';
import { getOrderRules, type OrderRules } from './orderRules';

/** Data and actions that all parts of the order page need. */
export interface OrderView {
  order: Order;
  rules: OrderRules;
  actions: OrderActions;
  /** Updates the page with the current server state. */
  onOrderFetched: (order: Order) => void;
  /** Both open a Trellisco page in a new window. */
  openProgress: () => void;
  openPickup: () => void;
}

/** Call this in an `observer`. */
export function useOrderView(order: Order, onOrderFetched: OrderView['onOrderFetched']): OrderView {
  const services = useServices();
  const actions = useOrderActions(order);
  const { trellisco_order_url, pickup_status_url } = order.ext_data ?? {};
  return {
    order,
    onOrderFetched,
    actions,
    rules: getOrderRules(services, order, actions),
    openProgress: () => open(services, trellisco_order_url),
    openPickup: () => open(services, pickup_status_url),
  };
}

const open = ({ utilService }: Services, url: string | undefined) => {
  if (url) utilService.openExtLink(url);
};
