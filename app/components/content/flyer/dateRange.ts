import { parseApiDate } from '../../../shared/filters/dates';
import type { Flyer } from './flyerPreviewService';

/** Formats the dates of an ad: "Oct 13 - Oct 19, 2021". The first year is only shown if it differs from the second. */
export function dateRangeLabel({ start_date, end_date }: Flyer, overlapDays: number) {
  const start = parseApiDate(start_date);
  const end = parseApiDate(end_date).add(overlapDays, 'day');
  return `${start.format(start.year() === end.year() ? 'MMM D' : 'MMM D, YYYY')} - ${end.format('MMM D, YYYY')}`;
}
