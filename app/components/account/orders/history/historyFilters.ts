/*
 * Builds the options of the two history filters from the retailer's configuration. Each range
 * carries the dates for the request, from the start of its first day to the end of its last. The
 * page uses the first entry of each list as its default, so the order matters.
 */
import dayjs, { type Dayjs } from 'dayjs';
import { toApiDate } from '../../../../shared/filters/dates';
import type { ClientConfig } from '../../../../shell/config/config';
import { texts } from '../texts';

/** Date ranges of the order history. */
export function rangeFilters({ transactionStartYear }: ClientConfig) {
  const now = dayjs();
  // Includes tomorrow, because orders have the store's local time.
  const filter = (id: string, name: string, from: Dayjs, to = now.add(1, 'day')) => ({
    id,
    name,
    value: { from_date: toApiDate(from.startOf('day')), to_date: toApiDate(to.endOf('day')) },
  });
  // In 2026 with a start year of 2025 the length is 2, giving 2026 and 2025. A start year in the
  // future gives no years.
  const years = Array.from({ length: Math.max(0, now.year() - transactionStartYear + 1) }, (_, yearsAgo) => {
    const year = now.subtract(yearsAgo, 'year');
    return filter(String(year.year()), String(year.year()), year.startOf('year'), year.endOf('year'));
  });
  return [
    filter('30-days', texts.past30Days, now.subtract(30, 'day')),
    filter('6-months', texts.past6Months, now.subtract(6, 'month')),
    ...years,
  ];
}

/** Record types that the retailer shows in the order history. */
export function typeFilters({ orderHistory, orderHistoryOptions }: ClientConfig) {
  const { showInStore, showOnline } = orderHistory;
  const { inStore, inStoreOnline, online } = orderHistoryOptions;
  return [
    ...(showInStore && showOnline ? [inStoreOnline] : []),
    ...(showInStore ? [inStore] : []),
    ...(showOnline ? [online] : []),
  ];
}
