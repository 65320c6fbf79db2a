/*
 * Exercises the sandbox server in process, without a network: API requests go through
 * `sandbox.fetch`, pages outside the shop through `sandbox.outside`. Each test gets its own
 * sandbox from `start` and acts as a shopper by passing a session token along. The checkout tests
 * build on `openCheckout`, which asks the API for the address and token of the hosted page and
 * then submits its form. Pages are read with regular expressions, so a change to their markup or
 * wording can break a test here.
 */
import dayjs from 'dayjs';
import { expect, test } from 'vitest';
import type { Timeslot } from '../app/shared/records/store';
import { createSandbox } from './server';

/** Creates a sandbox and a function that sends API requests with a session token. */
function start(options?: Parameters<typeof createSandbox>[0]) {
  const sandbox = createSandbox(options);
  const callApi = async (token: string, method: string, path: string, body?: unknown) => {
    // An empty token leaves the header empty, which the server treats like a missing one. That is
    // how a test sends the request that starts a session.
    const headers = { Authorization: token && `Bearer ${token}` };
    // Without a body, `JSON.stringify(undefined)` is `undefined` and none is sent. A GET request
    // needs this, because `Request` throws if it is given a body.
    const request = new Request(`http://localhost:3000/api/v2${path}`, { method, headers, body: JSON.stringify(body) });
    const reply = await sandbox.fetch(request);
    // The reply is spread last, so a `status` member in it hides the HTTP status: a successful
    // `GET /user` yields 'complete' here, not 200. The HTTP status is seen only for replies
    // without such a member, like the errors checked below.
    return { status: reply.status, ...(await reply.json()) };
  };
  return { sandbox, callApi };
}

// Each row holds a route, the body, the expected HTTP status and the expected error code. The
// birthday 02/31/2001 has the right form but names a day that doesn't exist.
test.each<[route: string, body: unknown, status: number, error: number]>([
  ['POST /user_sessions', { binary: 'toaster' }, 400, 40001],
  ['PATCH /user', { store_id: 4 }, 404, 40400],
  ['PATCH /user/context', { intent: 'browsing' }, 400, 40001],
  ['PATCH /user/profile', { email: 'noah@example.com' }, 400, 40002],
  ['PATCH /user/profile', { birthday: '02/31/2001' }, 400, 40002],
  ['POST /auth/jwt', { identifier: 'emma@example.com', password: 'guess' }, 401, 40101],
  ['POST /user_addresses', { address1: '1 Elm Street', city: 'Cary', province: 'NC', postal_code: '1' }, 400, 40001],
  ['PUT /loyalty_cards', { loyalty_cards: [{ card_number: '12' }] }, 400, 40001],
  ['POST /cart/reservation', { fulfillment_date: '2020-01-01', timeslot: { id: 1 } }, 403, 40308],
  ['GET /timeslots?fulfillment_type=drone', undefined, 400, 40001],
  ['POST /user_lists', { name: ' ' }, 400, 40001],
  ['DELETE /orders/7003', undefined, 400, 40000],
  ['POST /orders', { payment_type: 'cash' }, 400, 40308],
  ['POST /payment/ebt/card', {}, 400, 40016],
  ['GET /nowhere', undefined, 404, 40400],
])('%s with %o is rejected', async (route, body, status, error) => {
  const { sandbox, callApi } = start();
  // 'PATCH /user' becomes the method PATCH and the path /user. A route must contain just one
  // space, since further parts would be dropped.
  const [method = '', path = ''] = route.split(' ');
  const rejection = await callApi(sandbox.newShopper({ signedIn: true }), method, path, body);
  // The pattern asks for at least one character that isn't white space, so an empty or blank
  // message fails as well.
  expect(rejection).toMatchObject({ status, error, message: expect.stringMatching(/\S/) });
});

test('a session gets a guest, merges cart, list and reservation into the account on login, and ends with the logout', async () => {
  const { callApi, sandbox } = start();
  // A second session for the account that the guest logs in to further down. It lets the test fill
  // the account's cart and list beforehand.
  const emma = sandbox.newShopper({ signedIn: true });
  const { session_token: token } = await callApi('', 'POST', '/user_sessions', { binary: 'web-ecom' });
  // The session has no user yet, but this route is open to such sessions, so the reply is 404 and
  // not the 403 that other routes give.
  expect(await callApi(token, 'GET', '/user')).toMatchObject({ status: 404, error: 40400 });
  expect(await callApi(token, 'POST', '/users', {})).toMatchObject({ store: { id: 312 }, context: { intent: null } });
  expect(await callApi(token, 'POST', '/trellisco/checkout', {})).toMatchObject({ status: 403, error: 40304 });
  // Guest and account both get 2 of product 502, so only adding them up leads to the 4 expected
  // after the login. Keeping either side alone would give 2.
  const items = [{ store_product: { id: 502 }, quantity: 2 }];
  for (const path of ['/cart', '/user_lists/default'])
    for (const shopper of [token, emma]) await callApi(shopper, 'PUT', path, { items });
  const { items: slots } = await callApi(token, 'GET', '/timeslots?fulfillment_type=pickup');
  const freeSlot = slots.find(({ timeslot }: { timeslot: Timeslot }) => !timeslot.unavailable);
  // Only the guest reserves a timeslot. Its id is kept to show after the login that the same
  // reservation has moved to the account.
  const { id: reservation } = await callApi(token, 'POST', '/cart/reservation', freeSlot);

  const redirect_response = 'http://localhost:3000/social-redirect/dunmore_idp?token=abc';
  const login = { identifier_polytype: 'dunmore_idp', identifier_data: { redirect_response } };
  expect(await callApi(token, 'POST', '/auth/external', login)).toMatchObject({ action: 'login' });
  // The token is still the guest's: the login changes the user behind the session, not the
  // session.
  expect(await callApi(token, 'GET', '/user')).toMatchObject({ first_name: 'Emma', status: 'complete' });
  for (const path of ['/cart', '/user_lists/default'])
    expect(await callApi(token, 'GET', path)).toMatchObject({ items: [{ id: 502, quantity: 4 }] });
  expect(await callApi(token, 'GET', '/cart/reservation')).toMatchObject({ id: reservation });

  // Logging out deletes the session, so its token is unknown afterwards and gives 40102, not the
  // 40103 of an expired session.
  await callApi(token, 'DELETE', '/auth', {});
  expect(await callApi(token, 'GET', '/user')).toMatchObject({ status: 401, error: 40102 });
});

/** Opens the hosted checkout with a cart. `send` submits its form and resolves to the next page. */
async function openCheckout(signedIn: 'noah' | 'olivia', intent: 'pickup' | 'delivery') {
  const { sandbox, callApi } = start();
  const token = sandbox.newShopper({ signedIn, intent, cart: [{ id: 502, quantity: 5 }] });
  const { location, auth_token } = await callApi(token, 'POST', '/trellisco/checkout', {});
  const send = async (fields: Record<string, string>, path = '') => {
    // The form carries the token each time, as the hosted page knows the shopper only by it. With
    // an empty `path` the page is shown again, with '/order' the order is placed.
    const body = new URLSearchParams({ auth_token, ...fields });
    return (await sandbox.outside(new Request(location + path, { method: 'POST', body }))).text();
  };
  return { callApi, token, send };
}

test('the total of the hosted checkout includes the fee of the selected timeslot', async () => {
  const { send } = await openCheckout('olivia', 'delivery');
  // Yields `undefined` if the page shows no total. `Number` turns that into NaN, so the comparison
  // below fails instead of passing by accident.
  const totalOf = (page: string) => page.match(/Total<\/span><span>\$([\d.]+)/)?.[1];
  // No other dollar sign may stand between the option's value and $5.99, so an option that shows a
  // different fee first is passed over.
  const [, window = ''] = (await send({})).match(/<option value="([^"]+)"[^$]+\$5\.99/) ?? [];
  const [, early = ''] = (await send({})).match(/<option value="([^"]+)"[^$]+\$3\.99/) ?? [];
  const total = totalOf(await send({ window }));
  // The fees differ by 5.99 - 3.99 = 2. The comparison is approximate because decimal fractions
  // aren't exact in floating point.
  expect(Number(total) - Number(totalOf(await send({ window: early })))).toBeCloseTo(2);
  expect(totalOf(await send({ window, address1: '1 Elm Street' }, '/order'))).toBe(total);
});

test('the hosted checkout places the order for the selected timeslot and links back to the shop', async () => {
  const { callApi, token, send } = await openCheckout('noah', 'pickup');
  // The pattern wants at least one character in the value, so an option with an empty value is
  // skipped.
  const [, window = ''] = (await send({})).match(/<option value="([^"]+)"/) ?? [];
  const confirmation = await send({ window, payment: 'cash' }, '/order');
  expect(confirmation).toContain('Thank you for your order!');
  expect(confirmation).toContain('href="http://localhost:3000/"');

  const { items } = await callApi(token, 'GET', '/orders');
  // An array has to match in length too, so this also shows that the order was placed once and
  // that the shopper had none before.
  expect(items).toMatchObject([{ status: 'new', payment_type: 'cash' }]);
  // The value of a timeslot option begins with its date, followed by a slash. The first ten
  // characters of `fulfillment_date` are its date as well.
  expect(items[0].fulfillment_date.slice(0, 10)).toBe(window.split('/')[0]);
  expect(await callApi(token, 'GET', `/orders/${items[0].id}`)).toMatchObject({
    order_items: [{ id: 502, quantity: 5 }],
  });
  expect(await callApi(token, 'GET', '/cart')).toMatchObject({ items: [] });
});

test.each([
  { what: 'a placed order', path: '/orders/7001' },
  { what: 'a delivery with tip and reduced fee', path: '/orders/7004' },
  { what: 'an order with substitute, refund, credit and reward', path: '/orders/7006' },
  { what: 'the checkout', path: '/checkout' },
])('the rows of the hosted page of $what add up to its total', async ({ path }) => {
  const { sandbox, callApi } = start();
  const token = sandbox.newShopper({ signedIn: true, cart: [{ id: 204, quantity: 6 }] });
  const { location, auth_token } = await callApi(token, 'POST', `/trellisco${path}`, { queryString: '' });
  const body = new URLSearchParams({ auth_token });
  const page = await (await sandbox.outside(new Request(location, { method: 'POST', body }))).text();
  // Finds the spans that hold nothing but an amount. The sign stands before the dollar sign and is
  // captured separately: "-$1.50" becomes Number('-1.50'), so deductions count as negative.
  const amounts = [...page.matchAll(/<span>(-?)\$([\d.]+)<\/span>/g)].map(([, sign = '', amount = '']) =>
    Number(sign + amount),
  );
  // The total is the last amount on the page. Taking it off the array keeps it out of the sum
  // below.
  const total = amounts.pop();
  // Guards against a pattern that no longer fits the page: with hardly any rows found, the sum
  // would prove little.
  expect(amounts.length).toBeGreaterThan(2);
  expect(amounts.reduce((sum, amount) => sum + amount, 0)).toBeCloseTo(total ?? 0);
});

test('the hosted checkout offers no timeslot before the lead time of a cake, not even the reserved one', async () => {
  const { callApi, token, send } = await openCheckout('noah', 'pickup');
  const { items: timeslots } = await callApi(token, 'GET', '/timeslots?fulfillment_type=pickup');
  await callApi(token, 'POST', '/cart/reservation', timeslots[0]);
  // With a reservation, the page has an option whose value is empty.
  expect(await send({})).toContain('<option value=""');
  await callApi(token, 'PUT', '/cart', { items: [{ store_product: { id: 421 }, quantity: 1 }] });
  // This pattern accepts an empty value on purpose. If the option of the reservation were still
  // first, `day` would be empty, the difference NaN, and the check below would fail.
  const [, day = ''] = (await send({})).match(/<option value="([^/"]*)/) ?? [];
  // Counted from the start of today, so the hour at which the test runs doesn't matter: today
  // gives 0, tomorrow 1.
  expect(dayjs(day).diff(dayjs().startOf('day'), 'day')).toBeGreaterThanOrEqual(1);
});

test('the hosted checkout rejects an order if the cart has changed since the page was shown', async () => {
  const { callApi, token, send } = await openCheckout('noah', 'pickup');
  // Collects what a browser would send back: the first timeslot and the hidden field `shown`, by
  // which the server can tell what the shopper has seen.
  const fieldsOf = (page: string) => ({
    window: page.match(/<option value="([^"]*)"/)?.[1] ?? '',
    shown: page.match(/name="shown" value="([^"]+)"/)?.[1] ?? '',
  });
  const before = fieldsOf(await send({}));
  // Makes sure that the message is absent as long as the cart is unchanged. Otherwise the checks
  // below could pass for a page that shows it every time.
  expect(await send(before)).not.toContain('changed meanwhile');
  await callApi(token, 'PUT', '/cart', { items: [{ store_product: { id: 139 }, quantity: 2 }] });
  expect(await send(before)).toContain('Your order has changed meanwhile.');
  const rejection = await send(before, '/order');
  expect(rejection).toContain('Your order has changed meanwhile.');
  // The rejection is itself a checkout page with a fresh `shown` field, so submitting its own
  // fields goes through.
  expect(await send(fieldsOf(rejection), '/order')).toContain('Thank you for your order!');
});

test('a failure simulated on the page "Test controls" applies to the next matching request only', async () => {
  const { sandbox, callApi } = start();
  const token = sandbox.newShopper({ intent: 'pickup' });
  const page = await (await sandbox.outside(new Request('http://localhost:3001/controls'))).text();
  // The option is found by its label, and its number is what the form sends.
  const [, fault = ''] = page.match(/<option value="(\d+)">is processed, but its response is lost/) ?? [];
  const body = new URLSearchParams({ route: 'PATCH /user', fault, times: '1' });
  await sandbox.outside(new Request('http://localhost:3001/controls/fault', { method: 'POST', body }));
  // Another route doesn't use up the single failure, which is still pending for the PATCH below.
  await callApi(token, 'GET', '/user');
  await expect(callApi(token, 'PATCH', '/user', { store_id: 205 })).rejects.toThrow('Failed to fetch');
  // Only the response was lost. The store was changed nevertheless, as a client must expect after
  // a broken connection.
  expect(await callApi(token, 'GET', '/user')).toMatchObject({ store: { id: 205 } });
  expect(await callApi(token, 'PATCH', '/user', { store_id: 118 })).toMatchObject({ store: { id: 118 } });
});

test('the wallet pass of a loyalty card is served', async () => {
  const { sandbox, callApi } = start();
  const token = sandbox.newShopper({ signedIn: true });
  await callApi(token, 'POST', '/passes/loyaltycard', { data: {} });
  const [pass] = (await callApi(token, 'GET', '/passes/loyaltycard')).items;
  expect(await (await sandbox.outside(new Request(pass.url))).text()).toContain('412345678903');
});

test('the login page only redirects to the shop', async () => {
  const { sandbox } = start();
  // The address is encoded because it is itself a URL inside a query string.
  const signIn = (redirect: string) =>
    sandbox.outside(new Request(`http://localhost:3001/retailer/sign-in?redirect_uri=${encodeURIComponent(redirect)}`));
  expect(await (await signIn('http://localhost:3000/social-redirect/dunmore_idp')).text()).toContain('token=emma');
  expect((await signIn('http://elsewhere.example/')).status).toBe(400);
});

test('a profile overrides the retailer’s configuration file, which overrides the simulated services', async () => {
  // `storeSearchRange` is set in both layers, 5 here and 9 in the profile, so the 9 must win. The
  // other two settings have to come through unchanged, and `googlePlacesAPIKey` is in neither
  // layer, so it comes from the simulated services.
  const retailerConfig = { segmentID: 'own', storeSearchRange: 5, cartMinimum: { amount: 20 } };
  const { sandbox } = start({ profile: { retailerConfig, config: { storeSearchRange: 9 } } });
  const reply = await sandbox.fetch(new Request('http://localhost:3000/frontend-config-overrides'));
  expect(await reply.json()).toMatchObject({ ...retailerConfig, storeSearchRange: 9, googlePlacesAPIKey: 'sandbox' });
});
