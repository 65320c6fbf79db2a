import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../records/cart';
import type { Offer } from '../records/offer';
import * as dates from './dates';
import * as lists from './lists';
import * as text from './text';

const weekdays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
const daily = (start: string, end: string) => Object.fromEntries(weekdays.map((day) => [day, { start, end }]));

test.each([
  [text.pluralize('berry', 2), 'berries'],
  [text.pluralize('apple'), 'apples'],
  [text.pluralize('tray', 2), 'trays'],
  [text.pluralize('Thickness', 4), 'Thicknesses'],
  [text.pluralize('berry', 1), 'berry'],
  [text.pluralize('berry', '1'), 'berries'],
  [text.stripDecimal(12.75), '12'],
  [text.stripDecimal(0), null],
  [text.stripDecimal('12.'), '12.'],
  [text.capitalize('  Fresh FRUIT '), 'Fresh fruit'],
  [text.slugify('Fresh Fruits & Vegetables!'), 'fresh-fruits-vegetables'],
  [text.telephone('(555) 123-4567'), '555-123-4567'],
  [text.telephone('123-4567'), '1234567'],
  [text.phoneNumber('5551'), '(555) 1'],
  [text.phoneNumber('55512345678'), '(555) 123-4567'],
  [text.phoneNumber(''), ''],
  [text.absoluteUrl('else.where'), 'http://else.where'],
  [text.linebreaks('one\ntwo'), 'one<br>two'],
  [dates.date('02/03/2026', 'MMM Do', 'MM/DD/YYYY'), 'Feb 3rd'],
  [dates.date('2026-02-03', 'MMM D', 'MM/DD/YYYY'), 'Feb 3'],
  [dates.date('soon', 'MMM D', 'MM/DD/YYYY'), 'Invalid Date'],
  [dates.time('14:00:00', true), '2PM'],
  [dates.time('14:30:00', true), '2:30PM'],
  [dates.time('14:00:00'), '2:00PM'],
  [dates.apiDate('2026-02-03T10:00:00', 'MMM D'), 'Feb 3'],
  [dates.todaysHours(daily('08:00:00', '22:00:00')), '8:00 AM - 10:00 PM'],
  [dates.todaysHours(daily('25:00:00', '22:00:00')), 'Closed'],
  [dates.todaysHours({}), undefined],
  [dates.secondsToHoursMins(3660), '1 hour 1 min'],
  [dates.secondsToHoursMins(7200), '2 hours'],
  [dates.secondsToHoursMins(59), '1 min'],
  [dates.secondsToHoursMins(59, { allowSubMinuteTime: true }), '0 mins'],
  [dates.secondsToHoursMins(5400, { shortenWords: true }), '1 hr 30 m'],
  [dates.secondsToHoursMins(5400, { toDateTime: true }), 'PT1H30M'],
  [dates.secondsToHoursMins(3600, { toDateTime: true }), 'PT1H'],
  [lists.nameFromValue('b', [{ name: 'B', value: 'b' }]), 'B'],
  [lists.nameFromValue('c', [{ name: 'B', value: 'b' }]), null],
  [lists.offset([1, 2, 3], '1'), [2, 3]],
])('%#: %j', (result, expected) => {
  expect(result).toEqual(expected);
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
