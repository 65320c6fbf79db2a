import type { Order } from '../../../../shared/records/order';
import { type Services, useServices } from '../../../../shell/services';
import { TrelliscoService } from '../../../membership/trelliscoService';
import { type OrderChanges, useOrderChanges } from '../changes/useOrderChanges';
import { type OrderRules, orderRules } from './orderRules';

/** An order as its page shows it: what all its parts need. */
export interface OrderView {
  order: Order;
  rules: OrderRules;
  changes: OrderChanges;
  /** Shows the order as the server has it by now. */
  follow: (order: Order) => void;
  /** These open the maker's pages in another window. */
  openProgress: () => void;
  openPickup: () => void;
}

/** For an `observer`. */
export function useOrderView(order: Order, follow: OrderView['follow']): OrderView {
  const services = useServices();
  const changes = useOrderChanges(order);
  const { trellisco_order_url, pickup_status_url } = order.ext_data ?? {};
  return {
    order,
    follow,
    changes,
    rules: orderRules(services, order, changes),
    openProgress: () => open(services, trellisco_order_url),
    openPickup: () => open(services, pickup_status_url),
  };
}

const open = ({ get }: Services, url: string | undefined) => {
  if (url) get(TrelliscoService).goToTrelliscoLink(url);
};
