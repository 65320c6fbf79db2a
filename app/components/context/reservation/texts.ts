/*
 * Defines two messages for expired reservations and passes the parent context's texts along with
 * them.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    expiredReservationError: 'Reservation Expired.',
    expiredTimeslotReservationCompleteError: 'Your reservation has expired, please select a new time slot.',
  },
  parentTexts,
);
