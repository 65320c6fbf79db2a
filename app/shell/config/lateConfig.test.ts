/*
 * Proves that the home page never reads a setting or screen reader text that arrives late. `watch`
 * plants a getter for each late key that is absent, the late request is kept pending, and any path
 * read until the page is complete ends up in `read`.
 */
import { expect, test, vi } from 'vitest';
import { openShop } from '../../testing';
import { lateConfig } from './lateConfig';

type Entries = Record<string, unknown>;

const isRecord = (value: unknown): value is Entries => typeof value === 'object' && !Array.isArray(value);

/** Notes who reads what isn't there yet. */
function watch(record: Entries, late: Entries, note: (path: string) => void, path = '') {
  for (const [key, value] of Object.entries(late)) {
    const name = path + key;
    // The getter returns undefined, just what a missing key gives, so the page behaves as usual
    // while being watched.
    if (!(key in record)) Object.defineProperty(record, key, { configurable: true, get: () => note(name) });
    else if (isRecord(record[key]) && isRecord(value)) watch(record[key], value, note, `${name}.`);
  }
}

const SHOPPER = { intent: 'delivery' as const, signedIn: true, cart: [{ id: 101, quantity: 2 }] };

test.each([
  ['a new guest', {}],
  ['a new guest with a phone', { phone: true }],
  ['a shopper', { shopper: SHOPPER }],
  ['a shopper with a phone', { phone: true, shopper: SHOPPER }],
])('the home page does without the settings and texts that come later: %s', async (_, options) => {
  const { services } = openShop('/', options);
  const { clientConfigService, config, configConstants, lang, router } = services;
  // A promise that never settles keeps late values from arriving and hiding a premature read.
  vi.spyOn(clientConfigService, 'fetchLateConfig').mockReturnValue(new Promise(() => {}));
  const read = new Set<string>();
  const note = (path: string) => void read.add(path);
  watch(config, lateConfig, note);
  watch(configConstants, lateConfig, note);
  watch(lang.aria, { ...lateConfig.lang, ...lateConfig.langAria }, note, 'aria.');
  // Forgets reads caused by setting up the watchers.
  read.clear();
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  await expect.poll(() => document.querySelector('.home-rest')).toBeTruthy();
  expect([...read]).toEqual([]);
});
