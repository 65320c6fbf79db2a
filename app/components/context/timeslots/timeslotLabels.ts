import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { apiDate, parseApiDate } from '../../../shared/filters/dates';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

dayjs.extend(customParseFormat);

interface LabelOptions {
  showDate?: boolean;
  verboseLevel?: 0 | 1 | 2;
  /** Uses the label of as-soon-as-possible entries instead of "First Available". */
  returnLabel?: boolean;
}

export const format12Hour = (time: string) => dayjs(time, 'H:m:s').format('h:mmA');

/** "Tue", or the text for today. */
export const formatDayOfTheWeek = (date: string, today: string) =>
  parseApiDate(date).isSame(dayjs(), 'day') ? today : apiDate(date, 'ddd');

/** "Mar 5" on level 0, "March 5" on level 1, "Tuesday March 5, 2024" on level 2. */
export const formatDayOfTheMonth = (date: string, level: 0 | 1 | 2 = 0) =>
  apiDate(date, ['MMM D', 'MMMM D', 'dddd MMMM D, YYYY'][level]);

/** Returns the display text of a timeslot. `fulfillment_date` of reserved timeslots also contains a time. */
export function getMainLabel(
  entry: TimeslotEntry | null | undefined,
  { showDate = true, verboseLevel = 0, returnLabel = true }: LabelOptions,
  { lang }: Pick<Services, 'lang'>,
) {
  if (!entry) return texts.reserveATimeslot;
  const { polytype, within_hours: hours, label, from_time, to_time } = entry.timeslot;
  if (polytype === 'immediate') return lang.templateAsString(texts.withinHours, { hours });
  if (polytype === 'asap') return (returnLabel && label) || texts.firstAvailable;
  const [startTime, endTime] = [from_time, to_time].map((time) => format12Hour(time));
  if (showDate) return `${formatDayOfTheMonth(entry.fulfillment_date, verboseLevel)}, ${startTime} - ${endTime}`;
  return verboseLevel === 1
    ? lang.templateAsString(texts.betweenTimes, { startTime, endTime })
    : `${startTime} - ${endTime}`;
}
