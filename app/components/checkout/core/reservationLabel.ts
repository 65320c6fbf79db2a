import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { getMainLabel } from '../../context/timeslots/timeslotLabels';

/** Reserved date and time in one line. */
export const reservationScheduleToString = (
  services: Pick<Services, 'config' | 'lang'>,
  reservation: TimeslotEntry | null | undefined,
) => getMainLabel(reservation, {}, services);
