/*
 * Checks the text and date filters with one table, in which each row names a function, its
 * arguments and the expected result. The test finds the function by that name in an object merged
 * from both modules, so another case needs only another row. `sortBySelected` takes a list instead
 * of a single value and has its own test.
 */
import { expect, test } from 'vitest';
import * as dates from './dates';
import { sortBySelected } from './lists';
import * as text from './text';

const weekdays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
/**
 * Gives all seven days the same hours, so that the expected text doesn't depend on the day on
 * which the tests run.
 */
const daily = (start: string, end: string) => Object.fromEntries(weekdays.map((day) => [day, { start, end }]));

/**
 * If both modules exported the same name, the one from `text` would win and the other would go
 * untested.
 */
const filters = { ...dates, ...text };

test.each<[name: keyof typeof filters, args: unknown[], expected: unknown]>([
  ['pluralize', ['berry', 2], 'berries'],
  ['pluralize', ['apple'], 'apples'],
  ['pluralize', ['tray', 2], 'trays'],
  ['pluralize', ['Thickness', 4], 'Thicknesses'],
  ['pluralize', ['berry', 1], 'berry'],
  ['pluralize', ['berry', '1'], 'berries'],
  ['capitalize', ['  Fresh FRUIT '], 'Fresh fruit'],
  ['slugify', ['Fresh Fruits & Vegetables!'], 'fresh-fruits-vegetables'],
  ['telephone', ['(555) 123-4567'], '555-123-4567'],
  ['telephone', ['123-4567'], '1234567'],
  ['phoneNumber', ['5551'], '(555) 1'],
  ['phoneNumber', ['55512345678'], '(555) 123-4567'],
  ['phoneNumber', [''], ''],
  ['absoluteUrl', ['else.where'], 'http://else.where'],
  ['linebreaks', ['one\ntwo'], 'one<br>two'],
  ['date', ['02/03/2026', 'MMM Do', 'MM/DD/YYYY'], 'Feb 3rd'],
  ['date', ['2026-02-03', 'MMM D', 'MM/DD/YYYY'], 'Feb 3'],
  ['date', ['soon', 'MMM D', 'MM/DD/YYYY'], 'Invalid Date'],
  ['time', ['14:00:00', true], '2PM'],
  ['time', ['14:30:00', true], '2:30PM'],
  ['time', ['14:00:00'], '2:00PM'],
  ['apiDate', ['2026-02-03T10:00:00', 'MMM D'], 'Feb 3'],
  ['todaysHours', [daily('08:00:00', '22:00:00')], '8:00 AM - 10:00 PM'],
  ['todaysHours', [daily('25:00:00', '22:00:00')], 'Closed'],
  ['todaysHours', [{}], undefined],
  ['secondsToHoursMins', [3660], '1 hour 1 min'],
  ['secondsToHoursMins', [7200], '2 hours'],
  ['secondsToHoursMins', [59], '1 min'],
  ['secondsToHoursMins', [5400, { shortenWords: true }], '1 hr 30 m'],
  ['secondsToHoursMins', [5400, { toDateTime: true }], 'PT1H30M'],
  ['secondsToHoursMins', [3600, { toDateTime: true }], 'PT1H'],
])('`%s` with %j returns %j', (name, args, expected) => {
  // The cast drops the argument types, so wrong arguments in a row show up only when the test
  // runs.
  const filter = filters[name] as (...args: unknown[]) => unknown;
  expect(filter(...args)).toEqual(expected);
});

test('`sortBySelected` moves selected entries to the front and keeps the order otherwise', () => {
  const list = ['a', 'b', 'c', 'd'].map((name) => ({ name }));
  // `false` and a missing flag count the same: `b` and `d` come first in list order, not in the
  // order of the flags, then `a` and `c`.
  const sorted = sortBySelected(list, 'name', { d: true, a: false, b: true });
  expect(sorted.map(({ name }) => name).join('')).toBe('bdac');
});
