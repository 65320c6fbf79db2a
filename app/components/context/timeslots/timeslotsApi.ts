/*
 * Requests the list of timeslots through the shared HTTP service and supplies the time zone that
 * callers put into the query.
 */
import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

interface TimeslotsReply extends ListReply<TimeslotEntry> {
  warehouse_location_id?: Id;
  warehouse_id?: Id;
}

/**
 * The result is a zone name such as `Europe/Berlin`, not an offset.
 */
export const userTimezone = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

/** Quiet: callers show their own error message. */
export const fetchTimeslots = ({ http }: Services, query: Query) =>
  http.request<TimeslotsReply>('GET', ['timeslots'], { query, needs: 'items', quiet: true });
