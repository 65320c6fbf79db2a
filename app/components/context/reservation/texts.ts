import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    expiredReservationError: 'Reservation Expired.',
    expiredTimeslotReservationCompleteError: 'Your reservation has expired, please select a new time slot.',
  },
  above,
);
