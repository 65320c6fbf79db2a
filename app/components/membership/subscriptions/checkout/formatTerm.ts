/*
 * Turns a plan's length in days into readable text, alone or within a plan label.
 */
import dayjs from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import type { StoreSubscription } from '../../../../shared/records/subscription';

dayjs.extend(relativeTime);

/** 365 days are "1 year", 30 are "1 month", 7 are "7 days". */
export function formatTerm(days: number) {
  const today = dayjs().startOf('day');
  // Passing true drops the "in" prefix. Day.js then says "a month" for 30 days, which becomes "1
  // month".
  return today.to(today.add(days, 'day'), true).replace(/^an? /, '1 ');
}

/** "Free Delivery (1 year) - $49" */
export const formatPlan = ({ days, name, price }: StoreSubscription) => `${name} (${formatTerm(days)}) - $${price}`;
