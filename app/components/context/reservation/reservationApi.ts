import type { Query } from '../../../platform/http/path';
import type { Id } from '../../../shared/records/common';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

const PATH = ['cart', 'reservation'];

/** Resolves to `null` if no timeslot is reserved. Quiet: runs in the background. */
export const fetchReservation = ({ http }: Services, query: Query) =>
  http.request<Reservation | null>('GET', PATH, { query, quiet: true });

/** Quiet: the timeslot list shows the error. */
export const createReservation = ({ http }: Services, body: TimeslotEntry & { cart_id?: Id }) =>
  http.request<Reservation>('POST', PATH, { body, needs: 'timeslot', quiet: true });

export const releaseReservation = ({ http }: Services, query: Query) =>
  http.request<unknown>('DELETE', PATH, { query, quiet: true });
