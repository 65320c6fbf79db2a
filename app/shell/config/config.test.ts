/*
 * Checks how configuration is put together, from the values built at start to the live `config`
 * that server settings change later. The first table feeds `createStartConfig` plain objects in
 * place of `window`. The other tests run a whole shop, and `openWith` lets it start with empty
 * settings so that the effect of a later request can be told apart. Globals stubbed by one test
 * are restored before the next.
 */
import { autorun } from 'mobx';
import { afterEach, expect, test, vi } from 'vitest';
import { startServices } from '../../testing';
import { texts } from '../texts';
import { builtInConfig } from './builtin/builtin';
import { type ConfigLayer, createStartConfig } from './config';

const uat = { mode: 'uat' };

test.each<[string, object, ConfigLayer, unknown, unknown]>([
  ['built-in values', {}, {}, 'defaultStoreID', 312],
  ['built-in values for the mode', uat, {}, 'defaultStoreID', 626],
  ['values of the file', {}, { defaultStoreID: 5 }, 'defaultStoreID', 5],
  ['values of the file instead of built-in ones for the mode', uat, { defaultStoreID: 5 }, 'defaultStoreID', 5],
  ['values for the mode', uat, { 'defaultStoreID:env=prod': 1, 'defaultStoreID:env=uat': 2 }, 'defaultStoreID', 2],
  ['no values for other modes', {}, { 'defaultStoreID:env=uat': 2 }, 'defaultStoreID', 312],
  ['merged records', {}, { mobileWeb: { phone: false } }, 'mobileWeb', { phone: false, tablet: true }],
  [
    'records for the mode merged into the plain ones',
    uat,
    { mobileWeb: { tablet: false }, 'mobileWeb:env=uat': { phone: false } },
    'mobileWeb',
    { phone: false, tablet: false },
  ],
  ['nested values for the mode', uat, { mobileWeb: { 'phone:env=uat': false } }, 'mobileWeb.phone', false],
  ['replaced arrays', {}, { tipPercents: [7] }, 'tipPercents', [7]],
  ['the version of the build', { version: 'abc' }, {}, 'version', 'abc'],
  ['the time of the build', { timestamp: '1700000000000' }, {}, 'timestamp', '1700000000000'],
])('`createStartConfig` returns %s', (_, env, file, path, value) => {
  // From weakest to strongest, the rows expect 312 (built in), 626 (built in for `uat`), 5 (plain
  // value of the file) and 2 (the file's value for the mode). A plain value in the file thus beats
  // a built-in one for the mode.
  const config = createStartConfig({ _env_: env, __KOVRA_FRONTEND_CONFIG__: file });
  expect(config).toHaveProperty(path as string, value);
  expect(Object.keys(config).filter((key) => key.includes(':env='))).toEqual([]);
  // The built-in object is shared by all rows, so a merge that wrote into it would carry `phone:
  // false` over to later rows.
  expect(builtInConfig).toMatchObject({ version: 'dev', defaultStoreID: 312, mobileWeb: { phone: true } });
});

afterEach(() => vi.unstubAllGlobals());

/** Opens a shop and waits for its first settings request. Later ones return `facts`. */
async function openWith(facts: ConfigLayer) {
  const profile = { config: {}, facts: {} };
  const shop = startServices('/', { profile });
  await expect.poll(() => shop.services.router.globals.current.name).toBe('main.home');
  // Fills the object that `startServices` already holds; assigning a new one to `profile.facts`
  // after the first request would also work only if it were read through `profile`.
  Object.assign(profile.facts, facts);
  return shop;
}

test('`config` gets the server settings after a login and stays the same object; `configConstants` does not change', async () => {
  const { services } = await openWith({ lang: { clientName: 'Dunmore Deli' }, 'storeSearchRange:env=prod': 7 });
  const { config, configConstants, lang } = services;
  let shown = '';
  // MobX runs this again only if reading a text touches observable state, so the poll below also
  // proves that texts follow the live configuration.
  const stop = autorun(() => {
    shown = texts.clientName;
  });
  expect(shown).toBe('Dunmore');
  services.rootScope.broadcast('auth', 'userLoggedIn');
  await expect.poll(() => shown).toBe('Dunmore Deli');
  stop();
  expect(services.config).toBe(config);
  expect(config).toMatchObject({ storeSearchRange: 7, lang: { clientName: 'Dunmore Deli' } });
  expect(configConstants.lang.clientName).toBeUndefined();
  expect(lang.getValue('clientName')).toBe('Dunmore Deli');
});

// The last two columns are the expected range and store. File and server both set the range, and
// the server's 2 wins over 1; only the file sets the store. With a 404 the whole `getConfig`
// rejects, so even the server's 2 is not applied.
test.each([
  ['a script', 'window.__KOVRA_FRONTEND_CONFIG__ = {"storeSearchRange":1,"defaultStoreID":1}', 200, 2, 1],
  ['plain JSON', '{"storeSearchRange":1,"defaultStoreID":1}', 200, 2, 1],
  ['invalid JSON (treated as empty)', '{"defaultStoreID":', 200, 2, 312],
  ['a missing file (nothing changes)', '', 404, 500000, 312],
])('the phone app merges an override file below the server settings: %s', async (_, file, status, range, store) => {
  // Must come before the shop starts, because the environment is read when `configConstants` is
  // created.
  vi.stubGlobal('_env_', { webUrl: 'http://elsewhere', mobileApiPath: `${window.location.origin}/api/v2` });
  const { services } = await openWith({ storeSearchRange: 2 });
  // Keeps the present `fetch` for all other requests; looked up inside the stub, it would be the
  // stub itself and recurse without end.
  const { fetch } = globalThis;
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) =>
    url === 'http://elsewhere/frontend-config-overrides' ? new Response(file, { status }) : fetch(url, init),
  );
  // The 404 row rejects here, and the values are still to be compared afterwards.
  await services.clientConfigService.getConfig().catch(() => {});
  expect(services.config).toMatchObject({ storeSearchRange: range, defaultStoreID: store });
});

test('the server settings also apply to redirects: /checkout opens the cart without the hosted checkout', async () => {
  const { services } = startServices('/checkout', {
    profile: { config: {}, facts: { oneCart: { enabled: false } } },
    shopper: { signedIn: true, storeId: 312, intent: 'pickup', cart: [{ id: 112, quantity: 2 }] },
  });
  // The start values still have the hosted checkout enabled, so the redirect below can only come
  // from the live `config`.
  expect(services.configConstants.oneCart.enabled).toBe(true);
  await expect.poll(() => services.router.globals.current.name).toBe('main.checkout.cart');
});
