/*
 * Tests the HTTP client through fully started services, with a sandbox that fails, delays or loses
 * chosen requests. Most tests wait for the session first, then arrange a fault and compare the
 * outcome or the arguments given to `fetch`. The tables at the end cover the pure helpers for URLs
 * and errors, which need no services.
 */
import { expect, test, vi } from 'vitest';
import type { UserContext } from '../../shared/records/user';
import { type ShopOptions, startServices } from '../../testing';
import { readApiError, ShopperError } from './apiFailure';
import type { HookName } from './http';
import { addParamsToUrl, hrefPath } from './path';

/** Waits for the session; `sentTo` returns the first request to a path after that. */
async function openStarted(options?: ShopOptions) {
  const shop = startServices('/', options);
  // The comparison is strict, and `&&` returns the user itself if it is falsy, so polling goes on
  // until a user exists and loading has ended.
  await expect.poll(() => shop.services.auth.user && !shop.services.rootScope.isAppLoading).toBe(true);
  // The spy still calls the real function. It is installed after the start, so that `sentTo` can't
  // find a request of the startup.
  const fetch = vi.spyOn(globalThis, 'fetch');
  const sentTo = (path: string) => {
    // Without a matching call, `url` is undefined and the headers are empty.
    const [url, init] = fetch.mock.calls.find(([url]) => String(url).includes(path)) ?? [];
    return { url, ...init, headers: new Headers(init?.headers) };
  };
  return { ...shop, sentTo };
}

const DELIVERY: UserContext = { intent: 'delivery', deliveryPostalCode: '27514' };

// The postal code is sent for delivery only: the pickup case has one in its context but not in its
// header. Without a store, `StoreId` is an explicit null and the shopping mode is left out.
test.each<[context: UserContext, store: boolean, userContext: object]>([
  [DELIVERY, true, { StoreId: 312, FulfillmentType: 'delivery', DeliveryPostalCode: '27514' }],
  [{ intent: 'pickup', deliveryPostalCode: '27514' }, true, { StoreId: 312, FulfillmentType: 'pickup' }],
  [{}, false, { StoreId: null }],
])('a request with context %o sends store and shopping mode in its headers', async (context, hasStore, expected) => {
  const { sentTo, services } = await openStarted({ shopper: { storeId: 312 } });
  // Spreading `false` adds nothing, so the store is overwritten only in the case without one.
  services.auth.updateLocalUser({ context, ...(!hasStore && { store: undefined }) });
  await services.http.request('GET', ['charities']);
  const { headers, credentials } = sentTo('/charities');
  expect(JSON.parse(atob(headers.get('User-Context') ?? ''))).toEqual(expected);
  expect(headers.get('X-Kovra-Mode')).toBe('grocery');
  expect(headers.get('Authorization')).toBe(`Bearer ${await services.sessionToken.getToken()}`);
  expect(credentials).toBe('omit');
});

test('a request sends the token or cookies to the storefront API only', async () => {
  const { sentTo, services } = await openStarted();
  // Contains `/api/v2/`, but not at the start of its path. A check that merely searches the URL
  // for that part would send the token to it.
  const lookalike = new URL('http://localhost:3001/ads/api/v2/seen');
  await services.http.request('POST', lookalike, { body: {} });
  expect(sentTo('/ads/').headers.has('Authorization')).toBe(false);
  expect(sentTo('/ads/').credentials).toBeUndefined();

  services.configConstants.authUseCookies = true;
  // Only what was sent matters here, so a rejection is ignored.
  await services.http.request('GET', ['charities']).catch(() => {});
  expect(sentTo('/charities').headers.has('Authorization')).toBe(false);
  expect(sentTo('/charities').credentials).toBe('include');
});

test('a `session_token` in a response replaces the stored token', async () => {
  const { services } = await openStarted();
  const { session_token } = await services.http.request<{ session_token: string }>('POST', ['user_sessions'], {
    body: { binary: 'web-ecom' },
    token: '',
  });
  expect(await services.sessionToken.getToken()).toBe(session_token);
});

test('`failure` hooks run in `HOOK_ORDER`, even if one throws', async () => {
  const { sandbox, services } = await openStarted();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const called: HookName[] = [];
  // Registered in the reverse of the expected order, which shows that `HOOK_ORDER` decides and not
  // the order of registration.
  for (const name of ['maintenance', 'sessionEnd'] as const)
    services.http.hook(name, {
      failure() {
        called.push(name);
        // Thrown after the name is recorded. The second hook must still run, and the caller must
        // still get the 405 rather than this error.
        throw new Error('Failing hook');
      },
    });
  sandbox.fail('GET /charities', 405);
  const failure = await services.http.request('GET', ['charities']).catch((reason) => reason);
  expect(failure).toMatchObject({ status: 405, error: 40500, message: 'Something went wrong.' });
  expect(called).toEqual(['sessionEnd', 'maintenance']);
});

// A list in `quiet` silences just the statuses it names, so a 429 with `[404]` still shows its
// message, while `true` silences the 500 as well.
test.each([
  [500, undefined, 1],
  [429, undefined, 1],
  [429, [404], 1],
  [404, [404], 0],
  [500, true, 0],
] as const)('a %s with `quiet: %s` shows %s error messages', async (status, quiet, times) => {
  const { sandbox, services } = await openStarted({ shopper: { intent: 'pickup' } });
  sandbox.fail('GET /charities', status);
  await services.http.request('GET', ['charities'], { quiet }).catch(() => {});
  expect(services.modals.dialogs).toHaveLength(times);
});

const PAGE = { headers: { 'content-type': 'text/html' } };

// HTML is refused even with `needs: 'nothing'`, because `readAnswer` checks the content type
// first. `{}` has no keys, so no list is filled in and it is rejected, whereas `{ name: 'Deals' }`
// gets `items: []`. An `items` object isn't null, so it is kept and then fails the array check.
test.each<[body: string, respond: () => Response, needs: 'items' | 'nothing' | undefined, outcome: object | undefined]>(
  [
    [
      'rejects the HTML login page of a public Wi-Fi',
      () => new Response('<p>Sign in</p>', PAGE),
      'nothing',
      { status: 0 },
    ],
    [
      'rejects truncated JSON',
      () => new Response('{"items": [', { headers: { 'content-type': 'application/json' } }),
      'items',
      { status: 0 },
    ],
    ['rejects an empty body', () => new Response(null, { status: 204 }), undefined, { status: 0 }],
    ['accepts an empty body with `needs: "nothing"`', () => new Response(null, { status: 204 }), 'nothing', undefined],
    ['rejects an object without the required field', () => Response.json({}), 'items', { status: 0 }],
    ['rejects `items` that are no array', () => Response.json({ items: {} }), 'items', { status: 0 }],
    ['adds missing `items` to a list', () => Response.json({ name: 'Deals' }), 'items', { name: 'Deals', items: [] }],
    ['replaces `items: null` by an empty list', () => Response.json({ items: null }), undefined, { items: [] }],
  ],
)('`http.request` %s', async (_, respond, needs, outcome) => {
  const { sandbox, services } = await openStarted();
  // Set up for two requests, so that a repeated GET meets the same reply.
  sandbox.respondWith('GET /charities', respond, 2);
  const request = services.http.request<{ items: unknown[] }>('GET', ['charities'], { needs, quiet: true });
  // A failure is reduced to its status; 0 means that no usable answer came, even though the server
  // replied.
  expect(await request.catch((failure) => ({ status: failure.status }))).toEqual(outcome);
});

test('a failed request is retried while a `retry` hook returns true', async () => {
  const { sandbox, services } = await openStarted();
  services.http.hook('offlineRetry', { retry: ({ status }) => status === 502 });
  // Two failures in a row are more than the single built-in repeat of a GET covers, as the next
  // test shows, so success here depends on the hook.
  sandbox.fail('GET /charities', 502, 2);
  expect(await services.http.request('GET', ['charities'])).toHaveProperty('items');
});

test('a GET is repeated once after a lost connection or a 502', async () => {
  const { sandbox, services } = await openStarted();
  for (const fault of [() => sandbox.loseRequest('GET /charities'), () => sandbox.fail('GET /charities', 502)]) {
    fault();
    expect(await services.http.request('GET', ['charities'])).toHaveProperty('items');
  }
  sandbox.fail('GET /charities', 502, 2);
  await expect(services.http.request('GET', ['charities'])).rejects.toHaveProperty('status', 502);
});

// After a lost response the server may already have processed the POST. It is therefore sent again
// only if the caller marks it as repeatable, and only once.
test.each([
  ['a repeatable POST is repeated after one lost response', true, 1, true],
  ['a repeatable POST fails after two lost responses', true, 2, false],
  ['another POST fails after one lost response', false, 1, false],
])('%s', async (_, isRepeatable, lostCount, succeeds) => {
  const { sandbox, services } = await openStarted();
  sandbox.loseResponse('POST /user_events/search', lostCount);
  const request = services.http.request('POST', ['user_events', 'search'], { body: {}, isRepeatable, quiet: true });
  const outcome = request.then(
    () => true,
    () => false,
  );
  expect(await outcome).toBe(succeeds);
});

test('a request is aborted after its timeout', async () => {
  const { sandbox, services } = await openStarted({ shopper: { intent: 'pickup' } });
  // Switched on after the start, so that waiting for the session runs in real time.
  vi.useFakeTimers();
  try {
    sandbox.delay('PATCH /user/context', 60_000, 3);
    const outcomes: string[] = [];
    const choose = (city: string, timeout?: number) =>
      services.http.request('PATCH', ['user', 'context'], { body: { city }, quiet: true, timeout }).then(
        () => outcomes.push(`${city} succeeded`),
        ({ message, status }) => outcomes.push(`${city} ${status} ${message}`),
      );
    // A timeout of 0 means no limit, so this request outlasts the delay of 60 seconds.
    choose('No timeout', 0);
    choose('20 seconds', 20_000);
    choose('Default');
    await vi.advanceTimersByTimeAsync(15_000);
    expect(outcomes).toEqual(['Default 0 Request timed out.']);
    // Brings the total to 60 seconds: the limit of 20 seconds has passed and the delayed reply is
    // due.
    await vi.advanceTimersByTimeAsync(45_000);
    expect(outcomes.slice(1)).toEqual(['20 seconds 0 Request timed out.', 'No timeout succeeded']);
  } finally {
    // Restored before the last request, which has to run in real time.
    vi.useRealTimers();
  }
  // The city comes from the request that ran to its end; the two aborted ones changed nothing.
  expect(await services.http.request('GET', ['user', 'context'])).toMatchObject({ city: 'No timeout' });
});

test('path parts are encoded once; empty and dot segments are rejected', async () => {
  const { sentTo, services } = await openStarted();
  const path = ['orders', ...hrefPath('/a%2Fb/c?d=1'), 'ü%'];
  await services.http.request('GET', path, { query: { a: 1, b: [2, 'x&y'], c: undefined, d: null } }).catch(() => {});
  // The slash within `a%2Fb` stays encoded and doesn't become `a%252Fb`. The query of the href is
  // dropped, an array repeats its key, and undefined or null parameters are left out.
  expect(sentTo('/orders/').url).toContain('/api/v2/orders/a%2Fb/c/%C3%BC%25?a=1&b=2&b=x%26y');
  // URL parsing resolves dot segments, so `orders/..` would address the parent path instead of an
  // order.
  for (const part of ['', '.', '..'])
    await expect(services.http.request('DELETE', ['orders', part])).rejects.toThrow(TypeError);
});

// Parameters go before the fragment and after an existing query, with a space as `%20`. A relative
// URL stays relative, while a bare origin gains a slash.
test.each([
  ['https://shop.example/a?b=1#c', 'https://shop.example/a?b=1&d=e%20f#c'],
  ['https://shop.example', 'https://shop.example/?d=e%20f'],
  ['/a?b=1', '/a?b=1&d=e%20f'],
  ['/a', '/a?d=e%20f'],
])('`addParamsToUrl` appends to %s', (url, expected) => {
  expect(addParamsToUrl(url, { d: 'e f' })).toBe(expected);
});

// The first reason is unwrapped through `detail`, and `error_code` stands in for a missing
// `error`. The text of a `ShopperError` is kept, but that of a `TypeError` is blanked because it
// is technical.
test.each([
  [{ detail: { status: 403, error: 40304, message: 'Log in' } }, { status: 403, error: 40304, message: 'Log in' }],
  [
    { status: 400, error_code: 40301 },
    { status: 400, error: 40301, message: '' },
  ],
  ['No such card', { status: 0, message: 'No such card' }],
  [new ShopperError('Sold out'), { status: 0, message: 'Sold out' }],
  [new TypeError("Cannot read 'token' of null"), { status: 0, message: '' }],
  [undefined, { status: 0, message: '' }],
])('`readApiError` normalizes %o', (reason, expected) => {
  expect(readApiError(reason)).toMatchObject(expected);
});
