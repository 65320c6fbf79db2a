import dayjs from 'dayjs';
import { parseApiDate } from '../../../shared/filters/dates';
import type { Services } from '../../../shell/services';
import { Membership } from './membership';

const LONG_DATE = 'MMMM D, YYYY';

/** "March 1, 2023". Without a date, formats today's. */
export const formatLongDate = (date?: string | null) => (date ? parseApiDate(date) : dayjs()).format(LONG_DATE);

/** End date of the membership, or of a trial that starts today. */
export function getMembershipEndDate({ express, get }: Services) {
  const { userCurrentSubscription: current } = express;
  if (current && express.getMembershipStatus() !== 'TRIAL_ELIGIBLE')
    return formatLongDate(current.subscription?.end_date);
  return dayjs().add(get(Membership).settings.trialDays, 'day').format(LONG_DATE);
}

/** Full days. */
export function getMembershipRemainingDays({ express }: Services) {
  const { end_date } = express.userCurrentSubscription?.subscription ?? {};
  return end_date ? Math.max(parseApiDate(end_date).diff(dayjs(), 'day'), 0) : 0;
}
