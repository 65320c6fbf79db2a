import dayjs from 'dayjs';
import type { StoreProduct } from '../../../shared/records/product';
import type { TimeslotEntry } from '../../../shared/records/store';
import { getStart } from './timeslotEntry';

type LeadTimeFields = Partial<Pick<StoreProduct, 'lead_time' | 'product_config'>>;

/** Minutes that the store needs to make the product; 0 for products in stock. */
export const getLeadTime = ({ lead_time, product_config }: LeadTimeFields) =>
  lead_time || product_config?.lead_time || 0;

/** True if the product can't be ready before the timeslot starts. */
export function isReadyTooLate(product: LeadTimeFields, entry: TimeslotEntry) {
  const leadTime = getLeadTime(product);
  return leadTime > 0 && !getStart(entry).isAfter(dayjs().add(leadTime, 'minute'));
}
