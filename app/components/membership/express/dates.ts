import dayjs from 'dayjs';
import type { Services } from '../../../shell/services';
import { Membership } from './membership';

/** "March 1, 2023" */
export const formatLongDate = (date?: string | null) => dayjs(date ?? undefined).format('MMMM D, YYYY');

/** End date of the membership, or of a trial that starts today. */
export function getMembershipEndDate({ express, get }: Services) {
  const { userCurrentSubscription: current } = express;
  if (current && express.getMembershipStatus() !== 'TRIAL_ELIGIBLE')
    return formatLongDate(current.subscription?.end_date);
  return formatLongDate(dayjs().add(get(Membership).settings.trialDays, 'day').toISOString());
}

/** Full days. */
export const getMembershipRemainingDays = ({ express }: Services) =>
  Math.max(dayjs(express.userCurrentSubscription?.subscription?.end_date).diff(dayjs(), 'day'), 0);
