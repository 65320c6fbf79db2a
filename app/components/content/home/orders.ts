/*
 * Reduces a list of orders to the two with the latest fulfillment dates and adds display texts.
 */
import { apiDate, parseApiDate } from '../../../shared/filters/dates';
import { formatCurrency } from '../../../shared/kit/currency';
import type { OrderListItem } from '../../../shared/records/order';

const MAX_ORDERS = 2;

/** An order with formatted date and total. */
export interface FormattedOrder {
  order: OrderListItem;
  date: string;
  total: string;
}

export function getLatestOrders(orders: readonly OrderListItem[]): FormattedOrder[] {
  // An invalid date gives NaN, which would make the sort order unpredictable; as 0 it counts as
  // 1970 and sorts last.
  const time = ({ fulfillment_date }: OrderListItem) => parseApiDate(fulfillment_date).valueOf() || 0;
  // Copied first, since `sort` works in place.
  return [...orders]
    .sort((one, other) => time(other) - time(one))
    .slice(0, MAX_ORDERS)
    .map((order) => ({
      order,
      date: apiDate(order.fulfillment_date, 'MMMM DD, YYYY'),
      total: formatCurrency((order.final_totals ?? order.estimated_totals)?.total ?? 0),
    }));
}
