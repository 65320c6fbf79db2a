import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import type { Store } from '../records/store';

dayjs.extend(advancedFormat);
dayjs.extend(customParseFormat);

type DateValue = string | number | Date | null | undefined;

/** The value in the output format. What doesn't fit the input format is read as "YYYY-MM-DD". */
export function date(value: DateValue, format?: string, inputFormat?: string) {
  const parsed = dayjs(value, inputFormat);
  return (parsed.isValid() ? parsed : dayjs(value, 'YYYY-MM-DD')).format(format);
}

/** "14:30:00" is "2:30PM"; short, a full hour is "2PM". */
export function time(value: string, short = false) {
  const parsed = dayjs(value, 'HH:mm:ss');
  return parsed.format(short && parsed.minute() === 0 ? 'hA' : 'h:mmA');
}

/** A date of the server; its format is the configuration's `apiDateFormat`. */
export const apiDate = (value: DateValue, format: string, apiDateFormat: string) =>
  dayjs(value, apiDateFormat).format(format);

/** Whole days from now until the time "YYYY/MM/DD H:mm:ss Z"; less than none for the past. */
export const daysFromNow = (value: string) => dayjs(value, 'YYYY/MM/DD H:mm:ss Z').diff(dayjs(), 'day');

const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** "8:00 AM - 10:00 PM", "Closed", or nothing when it isn't known. */
export function todaysHours(hours: Store['store_hours'] | null): string | undefined {
  const today = hours?.[WEEKDAYS[dayjs().day()] ?? 'sunday'];
  if (!today) return undefined;
  const times = [today.start, today.end].map((value) => dayjs(value, ['HH:mm:ss', 'H:mm:ss'], true));
  return times.every((value) => value.isValid()) ? times.map((value) => value.format('h:mm A')).join(' - ') : 'Closed';
}

interface DurationOptions {
  shortenWords?: boolean;
  /** In the form that machines read: "PT1H30M". */
  toDateTime?: boolean;
  allowSubMinuteTime?: boolean;
}

/** 5400 seconds are "1 hour 30 mins". */
export function secondsToHoursMins(
  seconds: number,
  { shortenWords = false, toDateTime = false, allowSubMinuteTime = false }: DurationOptions = {},
) {
  const all = Math.floor((allowSubMinuteTime ? seconds : Math.max(seconds, 60)) / 60);
  const [hours, minutes] = [Math.floor(all / 60), all % 60];
  const units = shortenWords ? ['hr', 'm'] : [hours === 1 ? 'hour' : 'hours', minutes === 1 ? 'min' : 'mins'];
  const parts = [hours > 0 && [hours, units[0]], (minutes > 0 || hours === 0) && [minutes, units[1]]].filter(
    (part) => part !== false,
  );
  if (!toDateTime) return parts.map((part) => part.join(' ')).join(' ');
  return `PT${hours > 0 ? `${hours}H` : ''}${minutes > 0 || hours === 0 ? `${minutes}M` : ''}`;
}
