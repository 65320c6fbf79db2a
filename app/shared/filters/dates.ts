import dayjs, { type Dayjs } from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { getApiDateFormat } from '../../shell/config/apiDateFormat';
import type { Store } from '../records/store';

dayjs.extend(advancedFormat);
dayjs.extend(customParseFormat);

type DateValue = string | number | Date | null | undefined;

/** Formats a date. Falls back to "YYYY-MM-DD" if the value doesn't match the input format. */
export function date(value: DateValue, format?: string, inputFormat?: string) {
  const parsed = dayjs(value, inputFormat);
  return (parsed.isValid() ? parsed : dayjs(value, 'YYYY-MM-DD')).format(format);
}

/** "14:30:00" → "2:30PM". With `short` "14:00:00" → "2PM". */
export function time(value: string, short = false) {
  const parsed = dayjs(value, 'HH:mm:ss');
  return parsed.format(short && parsed.minute() === 0 ? 'hA' : 'h:mmA');
}

/** Parses a date of the storefront API. Those of timeslots and ads have no time. */
export const parseApiDate = (value: string | undefined) => dayjs(value, [getApiDateFormat(), 'YYYY-MM-DD']);

/** Formats a date of the storefront API. */
export const apiDate = (value: string | undefined, format?: string) => parseApiDate(value).format(format);

/** Returns a date in the format of the storefront API. */
export const toApiDate = (value: Dayjs) => value.format(getApiDateFormat());

const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** "8:00 AM - 10:00 PM", "Closed", or `undefined` if unknown. */
export function todaysHours(hours: Store['store_hours'] | null): string | undefined {
  const today = hours?.[WEEKDAYS[dayjs().day()] ?? 'sunday'];
  if (!today) return undefined;
  const times = [today.start, today.end].map((value) => dayjs(value, ['HH:mm:ss', 'H:mm:ss'], true));
  return times.every((value) => value.isValid()) ? times.map((value) => value.format('h:mm A')).join(' - ') : 'Closed';
}

interface DurationOptions {
  shortenWords?: boolean;
  /** ISO 8601 for `<time datetime>`: "PT1H30M". */
  toDateTime?: boolean;
}

/** Returns at least a minute: 5400 → "1 hour 30 mins". */
export function secondsToHoursMins(
  seconds: number,
  { shortenWords = false, toDateTime = false }: DurationOptions = {},
) {
  const totalMinutes = Math.floor(Math.max(seconds, 60) / 60);
  const [hours, minutes] = [Math.floor(totalMinutes / 60), totalMinutes % 60];
  const units = shortenWords ? ['hr', 'm'] : [hours === 1 ? 'hour' : 'hours', minutes === 1 ? 'min' : 'mins'];
  const parts = [hours > 0 && [hours, units[0]], (minutes > 0 || hours === 0) && [minutes, units[1]]].filter(
    (part) => part !== false,
  );
  if (!toDateTime) return parts.map((part) => part.join(' ')).join(' ');
  return `PT${hours > 0 ? `${hours}H` : ''}${minutes > 0 || hours === 0 ? `${minutes}M` : ''}`;
}
