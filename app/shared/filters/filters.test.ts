import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../records/cart';
import type { Offer } from '../records/offer';
import * as dates from './dates';
import * as lists from './lists';
import * as text from './text';

const weekdays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
const daily = (start: string, end: string) => Object.fromEntries(weekdays.map((day) => [day, { start, end }]));

const filters = { ...dates, ...lists, ...text };

test.each<[name: keyof typeof filters, args: unknown[], expected: unknown]>([
  ['pluralize', ['berry', 2], 'berries'],
  ['pluralize', ['apple'], 'apples'],
  ['pluralize', ['tray', 2], 'trays'],
  ['pluralize', ['Thickness', 4], 'Thicknesses'],
  ['pluralize', ['berry', 1], 'berry'],
  ['pluralize', ['berry', '1'], 'berries'],
  ['stripDecimal', [12.75], '12'],
  ['stripDecimal', [0], null],
  ['stripDecimal', ['12.'], '12.'],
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
  ['secondsToHoursMins', [59, { allowSubMinuteTime: true }], '0 mins'],
  ['secondsToHoursMins', [5400, { shortenWords: true }], '1 hr 30 m'],
  ['secondsToHoursMins', [5400, { toDateTime: true }], 'PT1H30M'],
  ['secondsToHoursMins', [3600, { toDateTime: true }], 'PT1H'],
  ['nameFromValue', ['b', [{ name: 'B', value: 'b' }]], 'B'],
  ['nameFromValue', ['c', [{ name: 'B', value: 'b' }]], null],
  ['offset', [[1, 2, 3], '1'], [2, 3]],
])('`%s` with %j returns %j', (name, args, expected) => {
  const filter = filters[name] as (...args: unknown[]) => unknown;
  expect(filter(...args)).toEqual(expected);
});

test('`daysFromNow` rounds towards zero', () => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 12) });
  onTestFinished(() => void vi.useRealTimers());
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
  const asText = (hours: number) => inHours(hours).replace(/^(.*)-(.*)-(.*)T(.*)\..*$/, '$1/$2/$3 $4 +00:00');
  expect([47, 49, -47].map((hours) => dates.daysFromNow(asText(hours)))).toEqual([1, 2, -1]);
});

test('`sortBySelected` moves marked entries to the front and keeps the order otherwise', () => {
  const list = ['a', 'b', 'c', 'd'].map((name) => ({ name }));
  const sorted = lists.sortBySelected(list, 'name', { d: true, a: false }, { b: true });
  expect(sorted.map(({ name }) => name).join('')).toBe('bdac');
});

test('`completedOffers` returns offers with progress in the cart', () => {
  const offer = (id: number, fields: object) =>
    ({ id, condition: { type: 'products' }, reward: {}, ...fields }) as Offer;
  const products = { type: 'products', products: { products: [{ id: 7 }] } };
  const offers = [
    offer(1, { condition: { type: 'cart' } }),
    offer(2, { promo_code: 'SAVE' }),
    offer(3, { condition: products, offer_progress: { condition: { current_value: 1 } } }),
    offer(4, { condition: products, offer_progress: { completion_count: 1 } }),
    offer(5, { offer_progress: { condition: { current_value: 1 } } }),
  ];
  const completedIds = (items?: CartItem[]) => lists.completedOffers(offers, items).map(({ id }) => id);
  expect(completedIds([{ store_product: { id: 7 } } as CartItem])).toEqual([1, 2, 3]);
  expect(completedIds()).toEqual([1, 2, 3, 5]);
});
