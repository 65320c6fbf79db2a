import dayjs from 'dayjs';
import { apiDate, parseApiDate } from '../../../shared/filters/dates';
import type { TimeslotEntry } from '../../../shared/records/store';

type Entry = TimeslotEntry | null | undefined;

/** False if the timeslot is full or an item in the cart is unavailable at that time. */
export const isAvailable = ({ timeslot }: TimeslotEntry) => !timeslot.unavailable && !timeslot.during_blackout;

/** Dates of reservations contain a time, dates of timeslots don't. */
export const isEqualDay = (one: string, other: string) => parseApiDate(one).isSame(parseApiDate(other), 'day');

const getTimeSlotId = ({ timeslot }: TimeslotEntry) => timeslot.ext_id ?? timeslot.id;

export const isEqualTimeSlot = (one: Entry, other: Entry) =>
  !!one &&
  !!other &&
  isEqualDay(one.fulfillment_date, other.fulfillment_date) &&
  getTimeSlotId(one) === getTimeSlotId(other);

/** Includes the date, because ids can repeat every day. */
export const getUniqIdFromTimeSlot = (entry: TimeslotEntry) => `${entry.fulfillment_date}${getTimeSlotId(entry)}`;

export const getStart = ({ fulfillment_date, timeslot }: TimeslotEntry) =>
  dayjs(`${apiDate(fulfillment_date, 'YYYY-MM-DD')}T${timeslot.from_time}`);

/** True if the entry starts between the first and the last timeslot of the list. */
export function isTimeSlotBetween(entry: Entry, entries: readonly TimeslotEntry[]) {
  const [first, last] = [entries[0], entries.at(-1)];
  if (!entry || !first || !last) return false;
  const start = getStart(entry);
  return !start.isBefore(getStart(first)) && !start.isAfter(getStart(last));
}
