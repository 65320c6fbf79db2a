import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { getMainLabel } from '../../context/timeslots/timeslotLabels';

/** When an order comes, in one line. */
export function reservationScheduleToString(
  { config, lang, reservationService }: Services,
  reservation: TimeslotEntry | null | undefined,
) {
  // Only a held timeslot has the time beside its date.
  const format = reservationService.reservation ? config.apiDateFormat : 'YYYY-MM-DD';
  return getMainLabel(reservation, { format }, lang);
}
