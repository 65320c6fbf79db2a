import type { Order } from '../../../../shared/records/order';
import { type Services, useServices } from '../../../../shell/services';
import { TrelliscoService } from '../../../membership/trelliscoService';
import { type OrderActions, useOrderActions } from '../changes/useOrderActions';
import { getOrderRules, type OrderRules } from './orderRules';

/** An order as its page shows it: what all its parts need. */
export interface OrderView {
  order: Order;
  rules: OrderRules;
  actions: OrderActions;
  /** Shows the order as the server has it by now. */
  onOrderFetched: (order: Order) => void;
  /** These open the maker's pages in another window. */
  openProgress: () => void;
  openPickup: () => void;
}

/** For an `observer`. */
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

const open = ({ get }: Services, url: string | undefined) => {
  if (url) get(TrelliscoService).goToTrelliscoLink(url);
};
