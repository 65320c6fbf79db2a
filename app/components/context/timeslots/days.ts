import type { TimeslotEntry } from '../../../shared/records/store';
import { isAvailable, isEqualDay, isTimeSlotBetween } from './timeslotEntry';

/** Used instead of a date for orders that are fulfilled as soon as possible. */
export const ASAP = 'asap';
export const DAYS_ON_PAGE = 7;
/** Number of timeslots shown per day before "More times". */
export const INITIAL_ROWS = 6;

const isAsap = ({ timeslot }: TimeslotEntry) => timeslot.polytype === 'asap';

/** Returns the days of the list and their availability. */
export function summarize(entries: readonly TimeslotEntry[]) {
  const dates = [...new Set(entries.map((entry) => entry.fulfillment_date))];
  const getEntries = (date: string) => getEntriesOfDay(entries, date);
  return {
    days: entries.some(isAsap) ? [ASAP, ...dates] : dates,
    unavailableDays: new Set(dates.filter((date) => !getEntries(date).some(isAvailable))),
    /** Highest number of unavailable timeslots on one day. */
    maxUnavailable: Math.max(0, ...dates.map((date) => getEntries(date).filter((entry) => !isAvailable(entry)).length)),
  };
}

type DaySummary = ReturnType<typeof summarize>;

/** `page` starts at 1. */
export const getDaysOnPage = (days: readonly string[], page: number) =>
  days.slice((page - 1) * DAYS_ON_PAGE, page * DAYS_ON_PAGE);

export function firstAvailableDay({ days, unavailableDays }: DaySummary, page = 1) {
  const shown = getDaysOnPage(days, page);
  return shown.find((day) => !unavailableDays.has(day)) ?? shown[0];
}

/** Returns the day of the reserved timeslot if the list contains it, else the first available day. */
export function getInitialDay(
  summary: DaySummary,
  entries: readonly TimeslotEntry[],
  held: TimeslotEntry | null | undefined,
) {
  if (held && isAsap(held) && summary.days.includes(ASAP)) return ASAP;
  const day = held && summary.days.find((date) => date !== ASAP && isEqualDay(date, held.fulfillment_date));
  return day && isTimeSlotBetween(held, entries) ? day : firstAvailableDay(summary);
}

/** As-soon-as-possible entries are listed under `ASAP`, not under their date. */
export const getEntriesOfDay = (entries: readonly TimeslotEntry[], day: string | undefined) =>
  entries.filter((entry) => (day === ASAP ? isAsap(entry) : !isAsap(entry) && entry.fulfillment_date === day));
