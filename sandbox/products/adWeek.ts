import dayjs, { type Dayjs } from 'dayjs';

/** Date format of the API. */
export const API_DATE = 'YYYY-MM-DDTHH:mm:ss';

const WEDNESDAY = 3;

export interface Week {
  start: Dayjs;
  end: Dayjs;
}

/** Returns the period of a weekly ad, from Wednesday to Tuesday. */
export function adWeek(weeksAhead = 0): Week {
  const today = dayjs().startOf('day');
  const start = today.subtract((today.day() - WEDNESDAY + 7) % 7, 'day').add(weeksAhead, 'week');
  return { start, end: start.add(6, 'day').endOf('day') };
}
