import { apiDate } from '../../../../shared/filters/dates';
import { capitalize } from '../../../../shared/filters/text';
import { formatCurrency } from '../../../../shared/kit/currency';
import type { OrderListItem, PurchaseListItem } from '../../../../shared/records/order';
import type { ClientConfig } from '../../../../shell/config/config';
import { texts } from '../texts';

/** An order or a receipt in the order history. */
export type HistoryRecord = { location: string } & (
  | (OrderListItem & { type: 'order' })
  | (PurchaseListItem & { type: 'purchase' })
);

const getDate = (record: HistoryRecord) =>
  (record.type === 'order' && record.fulfillment_date) || record.timestamp || '';

/** Merges both lists, newest first. With the same date the receipt comes before the order. */
export function mergeRecords(
  orders: readonly OrderListItem[],
  purchases: readonly PurchaseListItem[],
): HistoryRecord[] {
  const { inStore, online } = texts.locations;
  const records: HistoryRecord[] = [
    ...purchases.map((purchase) => ({
      ...purchase,
      type: 'purchase' as const,
      location: purchase.source === 'online' ? online : inStore,
    })),
    ...orders.map((order) => ({ ...order, type: 'order' as const, location: online })),
  ];
  const compare = (one: string, other: string) => (one < other ? -1 : Number(one > other));
  return records.sort((one, other) => compare(getDate(other), getDate(one)));
}

/** Returns the displayed texts of a record. */
export function formatRecord(record: HistoryRecord) {
  const estimated = record.type === 'order' ? record.estimated_totals : undefined;
  const kind = record.type === 'order' ? (record.ext_data?.source_cart_type ?? record.fulfillment_type) : '';
  return {
    date: apiDate(getDate(record), 'MMM Do, YYYY'),
    kind: capitalize(kind as string),
    total: formatCurrency(record.final_totals?.total ?? estimated?.total ?? 0),
    status: texts.orderStatuses[record.status as keyof typeof texts.orderStatuses] ?? texts.notAvailable,
  };
}

/** False without pickup and delivery, because only orders have a status. */
export const hasStatusColumn = ({ shoppingSelector: { delivery, pickup } }: ClientConfig) =>
  delivery.exists || pickup.exists;
