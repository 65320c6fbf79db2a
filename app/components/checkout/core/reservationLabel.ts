import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { getMainLabel } from '../../context/timeslots/timeslotLabels';

/** When an order comes, in one line. */
export const reservationScheduleToString = (
  services: Pick<Services, 'config' | 'lang'>,
  reservation: TimeslotEntry | null | undefined,
) => getMainLabel(reservation, {}, services);
