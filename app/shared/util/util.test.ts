/*
 * Checks the text helpers, the service's storage, history and link methods, the focus trap and the
 * image URL function. Text helpers are called directly, service methods through `startServices`,
 * and the trap works on markup written into `document.body`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Services } from '../../shell/services';
import { startServices } from '../../testing';
import { trapFocusOn } from './focusTrap';
import { createImageTransform } from './imageTransform';
import * as text from './text';

// Digits and dots form one part: "1.10" is the number 1.1 and sorts before 1.5, while "1.2.3"
// isn't a number and is compared as text.
test.each([
  ['item2', 'item10', -1],
  ['1.10', '1.5', -1],
  ['a007b', 'a7c', 0],
  ['1.2.3', '1.2', 1],
  ['apple', 'apple pie', -1],
  ['pear', 'apple', 1],
])('`naturalSortFunc("%s", "%s")` has the sign of %i', (a, b, sign) => {
  expect(Math.sign(text.naturalSortFunc(a, b))).toBe(sign);
});

// Here each part counts by itself, so 10 beats 9. Trailing zero parts are cut first, which makes
// "2.0.0" equal "2".
test.each([
  ['2.0.0', '2', 0],
  ['1.10', '1.9', 1],
  ['1.2', '1.2.1', -1],
])('`semVerDifference("%s", "%s")` has the sign of %i', (a, b, sign) => {
  expect(Math.sign(text.semVerDifference(a, b))).toBe(sign);
});

// `encodeURI` turns `%20` into `%2520`; the helper then undoes this, so a second pass changes
// nothing.
test.each([
  ["/a b/o'c.jpg", '/a%20b/o%27c.jpg'],
  ['/a%20b/100%25.jpg', '/a%20b/100%25.jpg'],
])('`escapeImageUrl` encodes %s only once', (url, encoded) => {
  expect(text.escapeImageUrl(url)).toBe(encoded);
  expect(text.escapeImageUrl(text.escapeImageUrl(url))).toBe(encoded);
});

test('`getObjects` finds nested objects by property value', () => {
  const shelf = { aisle: 3, items: [{ id: 7 }, { id: '7', more: null }] };
  expect(text.getObjects(shelf, 'id', 7)).toEqual(shelf.items);
  // An empty key matches by value alone: `aisle` is the number 3, compared as the text "3".
  expect(text.getObjects(shelf, '', '3')).toEqual([shelf]);
});

test('`stringDiff` marks changed fields, ignoring case and dots', () => {
  // `null` and the empty string both count as no value. `code` is missing from the old fields, so
  // it has changed.
  expect(text.stringDiff({ city: 'St. Louis', line: null }, { city: 'ST LOUIS', line: '', code: '1' })).toEqual({
    city: { value: 'ST LOUIS', changed: false },
    line: { value: '', changed: false },
    code: { value: '1', changed: true },
  });
});

// Fake timers stay on after the test that installs them, so the real ones return before each test.
beforeEach(() => void vi.useRealTimers());

test('expiring values disappear after `maxAge`; without one they stay', () => {
  const { utilService } = startServices().services;
  vi.useFakeTimers({ now: 0 });
  utilService.setExpiringValueToStore('short', { seen: 1 });
  utilService.setExpiringValueToStore('long', 'text', null);
  // Age equals the default `maxAge` of 600,000 here, and the limit itself is still fresh; one
  // millisecond more isn't.
  vi.setSystemTime(600_000);
  expect(utilService.getExpiringValueFromStore('short')).toEqual({ seen: 1 });
  vi.setSystemTime(600_001);
  expect(utilService.getExpiringValueFromStore('short')).toBeUndefined();
  expect(utilService.getExpiringValueFromStore('long')).toBe('text');
  utilService.setExpiringValueToStore('long', null);
  expect(utilService.getExpiringValueFromStore('long')).toBeUndefined();
});

test('`goBack` opens the previous page, or the home page without one', async () => {
  const { rootScope, router, utilService } = startServices('/404').services;
  const { globals, stateService } = router;
  await expect.poll(() => globals.current.name).toBe('main.404');
  await stateService.go('main.home');
  expect(rootScope.previousState).toBe('main.404');
  utilService.goBack();
  await expect.poll(() => globals.current.name).toBe('main.404');
  // The 404 page was the first entry, so nothing precedes it and the home page opens instead.
  utilService.goBack();
  await expect.poll(() => globals.current.name).toBe('main.home');
});

// An empty URL and a bare path have no host to compare, so they count as internal.
test.each([
  ['', true],
  ['/shop', true],
  [`${window.location.origin}/shop`, true],
  ['https://else.where/shop', false],
])('`isLinkInternal("%s")` is %s', (url, isInternal) => {
  expect(startServices().services.utilService.isLinkInternal(url)).toBe(isInternal);
});

test('`trapFocusOn` wraps the focus, keeps dialogs accessible, and restores all attributes', () => {
  document.body.innerHTML = `
    <div id="windows"><div role="dialog" aria-modal="true"></div></div>
    <main><p aria-hidden="false">text</p></main>
    <div><section><a href="/a">first</a><button tabindex="-1">never</button><button>last</button></section></div>`;
  const section = document.querySelector('section') as HTMLElement;
  const [first, , last] = section.children as unknown as HTMLElement[];
  const before = document.body.innerHTML;
  const undo = trapFocusOn(section, true);
  // Dispatched events don't move the focus by themselves, so each move comes from the trap.
  const press = (shiftKey: boolean) =>
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab', shiftKey, bubbles: true }));
  expect(document.activeElement).toBe(first);
  press(true);
  expect(document.activeElement).toBe(last);
  press(false);
  expect(document.activeElement).toBe(first);
  expect(document.querySelector('main')?.getAttribute('aria-hidden')).toBe('true');
  // This branch holds a modal dialog, so it must stay visible to screen readers.
  expect(document.querySelector('#windows')?.hasAttribute('aria-hidden')).toBe(false);
  // A nested trap may end later.
  const undoInner = trapFocusOn(last as HTMLElement);
  // The outer trap ends first; `main` stays hidden until the inner one ends too.
  undo();
  expect(document.querySelector('main')?.getAttribute('aria-hidden')).toBe('true');
  undoInner();
  expect(document.body.innerHTML.startsWith(before)).toBe(true);
});

test('`trapFocusOn` with `keepsWidgets` leaves elements of external services reachable', async () => {
  document.body.innerHTML = '<div><main><a href="/a">only</a></main><footer></footer></div><aside></aside>';
  const main = document.querySelector('main') as HTMLElement;
  const undo = trapFocusOn(main, true, true);
  // Must be cancelable, or `defaultPrevented` would stay false whatever the trap did.
  const tab = new KeyboardEvent('keydown', { key: 'Tab', bubbles: true, cancelable: true });
  document.activeElement?.dispatchEvent(tab);
  expect(tab.defaultPrevented).toBe(false);
  expect(document.querySelector('aside')?.hasAttribute('aria-hidden')).toBe(false);
  expect(document.querySelector('footer')?.getAttribute('aria-hidden')).toBe('true');
  undo();
});

test('`createImageTransform` uses the image service once it is enabled, and keeps using it', () => {
  // Set before the first transformed URL, because the plugin reads the ratio once, when the
  // transform is created.
  vi.stubGlobal('devicePixelRatio', 2);
  const config = {
    imageTransformEnabled: false,
    imageTransform: { id: 'kovra', plugin: 'cloudinary' },
    outsideHosts: { images: 'https://images.example' },
  };
  const transform = createImageTransform({ config } as unknown as Services);
  const picture = 'https://shop.example/apple.png';
  expect(transform(picture)).toBe(picture);
  config.imageTransformEnabled = true;
  const expected = `https://images.example/kovra/image/fetch/q_auto:eco,f_auto,dpr_2,w_300/${picture}`;
  expect(transform(picture, { width: 300 })).toBe(expected);
  config.imageTransformEnabled = false;
  expect(transform(picture, { width: 300 })).toBe(expected);
});
