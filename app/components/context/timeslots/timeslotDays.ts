import type { TimeslotEntry } from '../../../shared/records/store';
import { isAvailable, isEqualDay, isTimeSlotBetween } from './timeslotEntry';

/** Stands in place of a date for what comes as fast as possible, without a window. */
export const ASAP = 'asap';
export const DAYS_ON_PAGE = 7;
/** Of a day's timeslots, before all are asked for. */
export const INITIAL_ROWS = 6;

const isAsap = ({ timeslot }: TimeslotEntry) => timeslot.polytype === 'asap';

/** What the tabs and the checkbox of the picker need to know of its list. */
export function summarize(entries: readonly TimeslotEntry[]) {
  const dates = [...new Set(entries.map((entry) => entry.fulfillment_date))];
  const ofDate = (date: string) => getEntriesOfDay(entries, date);
  return {
    days: entries.some(isAsap) ? [ASAP, ...dates] : dates,
    unavailableDays: new Set(dates.filter((date) => !ofDate(date).some(isAvailable))),
    /** Of the day that has the most. */
    maxUnavailable: Math.max(0, ...dates.map((date) => ofDate(date).filter((entry) => !isAvailable(entry)).length)),
  };
}

type DaySummary = ReturnType<typeof summarize>;

/** The days that show together, counted from 1. */
export const getDaysOnPage = (days: readonly string[], page: number) =>
  days.slice((page - 1) * DAYS_ON_PAGE, page * DAYS_ON_PAGE);

export function firstAvailableDay({ days, unavailableDays }: DaySummary, page = 1) {
  const shown = getDaysOnPage(days, page);
  return shown.find((day) => !unavailableDays.has(day)) ?? shown[0];
}

/** The day of the held timeslot, where the list still reaches that far, else the first with a free one. */
export function getInitialDay(
  summary: DaySummary,
  entries: readonly TimeslotEntry[],
  held: TimeslotEntry | null | undefined,
) {
  if (held && isAsap(held) && summary.days.includes(ASAP)) return ASAP;
  const day = held && summary.days.find((date) => date !== ASAP && isEqualDay(date, held.fulfillment_date));
  return day && isTimeSlotBetween(held, entries) ? day : firstAvailableDay(summary);
}

/** Those without a window have a day of their own. */
export const getEntriesOfDay = (entries: readonly TimeslotEntry[], day: string | undefined) =>
  entries.filter((entry) => (day === ASAP ? isAsap(entry) : !isAsap(entry) && entry.fulfillment_date === day));
