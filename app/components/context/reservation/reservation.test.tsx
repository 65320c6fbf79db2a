/*
 * Tests how the reserved timeslot and its preview follow changes of mode, store, postal code, user
 * and cart, and how expiry is handled. Most tests open a shop with a reservation, make a change,
 * and then compare the local state with the requests that were sent. Updates run in the
 * background, so results are usually polled. Sandbox delays and overridden responses create the
 * races and failures.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ContextChange } from '../../../platform/session/auth';
import { CONTEXT_CHANGED_KEY } from '../../../platform/session/contextUpdates';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { Intent } from '../../../shared/records/user';
import { openShop } from '../../../testing';
import { isAvailable } from '../timeslots/timeslotEntry';
import { handleExpiredReservation } from './expiry';

/**
 * Has only the fields that these tests need: the type is compared with the current mode, and the
 * time gives the start.
 */
const timeslot = { fulfillment_type: 'pickup', from_time: '10:00:00' } as Reservation['timeslot'];
/**
 * Expires far in the future, so the expiry check ignores it unless a test overrides `expiration`.
 */
const held = { id: 1, fulfillment_date: '2099-03-05T00:00:00', expiration: '2099-03-05T08:00:00', timeslot };

/**
 * Opens the shop with a reserved timeslot, either on the server or only local. `getRequests` returns the methods of later
 * reservation requests.
 */
async function openWithReservation(intent: Intent, reservation?: Reservation) {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent, hasTimeslot: !reservation } });
  const { auth, reservationService, rootScope } = services;
  await auth.ready();
  // A changed postal code is only noticed if an earlier one is known. This one must therefore be
  // set before the reservation is fetched, which stores the two together.
  await auth.setContext({ deliveryPostalCode: '27601' });
  await expect.poll(() => rootScope.isAppLoading).toBe(false);
  if (reservation) reservationService.reservation = reservation;
  else await reservationService.fetch();
  // Installed after the setup, so that the requests for opening the shop and fetching the
  // reservation are not counted.
  const fetch = vi.spyOn(globalThis, 'fetch');
  onTestFinished(() => fetch.mockRestore());
  const getRequests = () =>
    fetch.mock.calls
      .filter(([input]) => String(input).includes('/cart/reservation'))
      .map(([, options]) => options?.method);
  return { getRequests, sandbox, services };
}

// The last column lists the expected requests in order. A release takes two: the GET returns a
// timeslot that no longer fits the mode or postal code, and only then is the DELETE sent. In-store
// shopping has no timeslots to compare, so that change alone triggers nothing.
test.each<[string, Intent, ContextChange & { store_id?: number }, string[]]>([
  [
    'releases the timeslot after a change of postal code',
    'delivery',
    { deliveryPostalCode: '28202' },
    ['GET', 'DELETE'],
  ],
  ['releases the timeslot after a change from pickup to delivery', 'pickup', { intent: 'delivery' }, ['GET', 'DELETE']],
  ['fetches the reservation after a change from in-store shopping to pickup', 'instore', { intent: 'pickup' }, ['GET']],
  ['sends no request after a change to in-store shopping', 'pickup', { intent: 'instore' }, []],
  ['fetches the reservation after a change of store', 'pickup', { store_id: 205 }, ['GET']],
])('%s', async (_, intent, change, requests) => {
  const { getRequests, services } = await openWithReservation(intent);
  const { store_id, ...context } = change;
  // A store is set on the user, while mode and postal code belong to the context, hence the two
  // calls.
  if (store_id) await services.auth.update({ store_id });
  else await services.auth.setContext(context);
  await expect.poll(() => getRequests()).toEqual(requests);
  // The timeslot must be gone locally exactly when it was released on the server.
  expect(Boolean(services.reservationService.reservation)).toBe(!requests.includes('DELETE'));
});

test('the reserved timeslot is kept if the server rejects the new postal code', async () => {
  const { getRequests, sandbox, services } = await openWithReservation('delivery');
  const { auth, reservationService } = services;
  // Taken before the change, so that the old postal code can be restored after the rejection.
  const context = auth.getContext();
  sandbox.fail('PATCH /user/context', 400);
  await auth.setContext({ deliveryPostalCode: '28202' }).catch(() => auth.updateLocalUser({ context }));
  // A DELETE here would mean that the timeslot was given up for a postal code that the server
  // never accepted.
  await expect.poll(() => getRequests()).toEqual(['GET']);
  expect(await reservationService.fetch()).not.toBeNull();
});

test('of two parallel reservations the latest is kept, locally and on the server', async () => {
  const { sandbox, services } = await openWithReservation('pickup');
  const { reservationService, timeslotService } = services;
  // Takes the first two available entries. They need different ids, so that the checks can tell
  // which reservation was kept.
  const [first, last] = ((await timeslotService.getTimeslots('pickup')) ?? []).filter(isAvailable);
  // Keeps a reservation pending while the other calls start, so that they really overlap.
  sandbox.delay('POST /cart/reservation', 50);
  const made = [first, last].map((entry) => reservationService.makeReservation(entry as TimeslotEntry));
  // This request is sent before the reservations are made.
  await Promise.all([...made, reservationService.fetch()]);
  expect(reservationService.reservation?.timeslot.id).toBe(last?.timeslot.id);
  // Fetched again, because the line above only proves the local state.
  expect((await reservationService.fetch())?.timeslot.id).toBe(last?.timeslot.id);
});

test('selecting the default mode fetches a timeslot preview', async () => {
  const { services } = openShop('/no-such-page');
  const { auth, cartService, reservationService } = services;
  await expect.poll(() => cartService.cart).toBeTruthy();
  // Records a preview request for the state before a mode is selected. A repeated call for the
  // same context and cart would return early, so the selection below must count as a new context.
  await reservationService.updateTimeslotPreview(cartService.getCartId(), false);
  await auth.setContext({ intent: 'pickup' });
  await expect.poll(() => reservationService.previewTimeslot).toBeTruthy();
});

test('the preview is updated after a change of mode on another device', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { auth, http, reservationService } = services;
  const getPreviewMode = () => reservationService.previewTimeslot?.timeslot.fulfillment_type;
  // Waits for the pickup preview first, else the last check could pass without any change of
  // preview.
  await expect.poll(getPreviewMode).toBe('pickup');
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'delivery', deliveryPostalCode: '27516' } });
  // The request above changed only the server's context. This brings the new mode to the client.
  await auth.fetch();
  await expect.poll(getPreviewMode).toBe('delivery');
});

test('the timeslot of an edited order is cleared when the edit ends on another device', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartStoreService, http, reservationService } = services;
  // The service re-fetches the reservation when the cart's id changes, but only if it knew an
  // earlier id. The first cart must therefore be loaded before the edit starts.
  await expect.poll(() => cartStoreService.fields).toBeTruthy();
  const change = async (method: 'POST' | 'DELETE') => {
    // POST starts the edit of the order and DELETE ends it. Neither passes through the cart
    // services, so the page learns of it only from the forced reload below.
    await http.request(method, ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
    await cartStoreService.getShoppingList(true);
  };
  await change('POST');
  await expect.poll(() => reservationService.reservation).toBeTruthy();
  await change('DELETE');
  await expect.poll(() => reservationService.reservation).toBeNull();
});

test('a login keeps the user’s reservation although the guest had another postal code', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'delivery' } });
  // Prepares the account for the login below, with its own timeslot. The guest who opened the shop
  // has none.
  sandbox.newShopper({ signedIn: true, intent: 'delivery', hasTimeslot: true });
  await services.auth.ready();
  // For another user the service starts from an empty context. If this postal code were carried
  // over, the login would look like a move and could cost the user the timeslot.
  await services.auth.setContext({ deliveryPostalCode: '28801' });
  await services.auth.login('emma@example.com', 'groceries1');
  await expect.poll(() => services.reservationService.reservation?.timeslot.fulfillment_type).toBe('delivery');
  // Asks the server again, to rule out that the timeslot was released in the background.
  expect(await services.reservationService.fetch()).not.toBeNull();
});

test('the preview matches the current mode and is replaced when its time has passed', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', hasTimeslot: true } });
  const { auth, reservationService, router } = services;
  await auth.ready();
  const preview = () => reservationService.previewTimeslot?.timeslot.fulfillment_type;
  await reservationService.fetch();
  // Ends the pickup reservation, since its type no longer matches. A preview is shown only without
  // a reservation.
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27601' });
  await expect.poll(preview).toBe('delivery');
  // The response for the previous mode arrives last.
  sandbox.delay('GET /timeslots', 100);
  await auth.setIntent('pickup');
  // Each preview is stored with the context that it was fetched for. The delivery preview is
  // hidden as soon as the mode differs, even before a new one arrives.
  expect(preview()).toBeUndefined();
  await auth.setIntent('delivery');
  // The late pickup response must be dropped, because by then a newer request has replaced its
  // key.
  await expect.poll(preview).toBe('delivery');
  // Replaces the preview with one that started long ago. `polytype` has to be empty, because only
  // such entries are refreshed once their start has passed.
  reservationService.setDefaultReservation({
    fulfillment_date: '2020-01-01',
    timeslot: { ...timeslot, polytype: null },
  });
  // The start time of the preview is checked after each successful page change, so this triggers
  // the refresh.
  await router.stateService.go('main.home');
  await expect.poll(() => reservationService.previewTimeslot?.fulfillment_date).not.toBe('2020-01-01');
});

test('a rejected timeslot keeps the previous reservation, and the preview is only shown without one', async () => {
  const { sandbox, services } = await openWithReservation('pickup', held);
  const { reservationService } = services;
  const next = { fulfillment_date: '2099-03-06', timeslot };
  // Puts a preview in place, so that the `null` below shows it is hidden by the reservation and
  // not just absent.
  reservationService.setDefaultReservation(next);
  sandbox.fail('POST /cart/reservation', 403, 1, { message: 'Taken' });
  await expect(reservationService.makeReservation(next)).rejects.toMatchObject({ status: 403, message: 'Taken' });
  expect(reservationService).toMatchObject({ displayReservation: held, previewTimeslot: null });
  // The local reservation must go even though the server refuses, since the server ends it by
  // itself at expiry.
  sandbox.fail('DELETE /cart/reservation', 500);
  // Removes what the setup may have written, so that the check below concerns only the release.
  services.legacyStorage.removeItem(CONTEXT_CHANGED_KEY);
  await reservationService.deleteReservation();
  // Otherwise other tabs would release the timeslot again, and then this one, too.
  expect(services.legacyStorage.getItem(CONTEXT_CHANGED_KEY)).toBeNull();
  // `next` has no timeslot id, so an id proves that a fetched preview has replaced it.
  await expect.poll(() => reservationService.previewTimeslot?.timeslot.id).toBeTruthy();
  expect(reservationService).toMatchObject({
    reservation: null,
    displayReservation: reservationService.previewTimeslot,
  });
});

test('a response without a timeslot counts as a failure and keeps the previous reservation', async () => {
  const { sandbox, services } = await openWithReservation('pickup', held);
  const { reservationService } = services;
  // The status is 200, so the failure must come from the missing `timeslot` field, which the
  // request declares as needed.
  sandbox.respondWith('POST /cart/reservation', () => Response.json({}));
  await expect(reservationService.makeReservation({ fulfillment_date: '2099-03-06', timeslot })).rejects.toThrow();
  expect(reservationService.reservation).toEqual(held);
});

// `held` exists only on the client. The server has no reservation for this cart, and the return
// must bring the page in line with that.
test('a return from the hosted checkout to the app clears the reservation', async () => {
  const { services } = await openWithReservation('pickup', held);
  await services.get(OneCartService).refreshAfterReturn();
  await expect.poll(() => services.reservationService.reservation).toBeNull();
});

test('an expired timeslot is reported once', async () => {
  // Must come before the shop opens, because the service starts its interval then. Only
  // `setInterval` is faked: polling and the sandbox's delays still need real timers.
  vi.useFakeTimers({ toFake: ['setInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  // Cutting at 23 characters drops the "Z", a form that the service must still read as UTC. The
  // 500 ms are truncated to 0 seconds, so the timeslot counts as expired at once.
  const expiration = new Date(Date.now() + 500).toISOString().slice(0, 23);
  const { getRequests, sandbox, services } = await openWithReservation('pickup', { ...held, expiration });
  const expired = vi.fn();
  services.rootScope.on('reservationExpired', expired);

  // Another device has reserved a later timeslot.
  sandbox.respondWith('GET /cart/reservation', () => Response.json({ ...held, id: 2 }));
  // Spans two checks, which run every 30 seconds. The second falls due while the first is still
  // being handled and must do nothing.
  vi.advanceTimersByTime(60_000);
  await expect.poll(() => services.reservationService.reservation?.id).toBe(2);
  expect(screen.queryByRole('dialog')).toBeNull();

  // Now page and server agree that the timeslot has expired, so this time the message must appear.
  services.reservationService.reservation = { ...held, expiration };
  sandbox.respondWith('GET /cart/reservation', () => Response.json({ ...held, expiration }));
  // The page must forget the reservation without waiting for this response, else a later check
  // could report it again.
  sandbox.delay('DELETE /cart/reservation', 50);

  vi.advanceTimersByTime(60_000);
  const dialog = await screen.findByRole('dialog', { name: 'Reservation Expired.' });
  expect(dialog.textContent).toContain('Your reservation has expired, please select a new time slot.');
  await expect.poll(() => getRequests().filter((method) => method !== 'GET')).toEqual(['DELETE']);
  // Listeners may only be told once the shopper has closed the message.
  expect(expired).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await expect.poll(() => expired).toHaveBeenCalledOnce();
  expect(services.reservationService.reservation).toBeNull();
});

test('a new timeslot is kept although it has already expired by the device’s clock', async () => {
  const { getRequests, sandbox, services } = await openWithReservation('pickup', held);
  // Must lie in the past for the clock of the test run. The service then concludes that the
  // device's clock is wrong and treats the time left as infinite.
  const expired = { ...held, id: 2, expiration: '2026-01-01T08:00:00' };
  sandbox.respondWith('POST /cart/reservation', () => Response.json(expired));
  await services.reservationService.makeReservation(held);
  await handleExpiredReservation(services);
  // No GET may follow: the expiry handler has to return before it asks the server.
  expect(getRequests()).toEqual(['POST']);
  expect(services.reservationService.reservation).toEqual(expired);
});

// One minute on either side of the limit. In the second case that minute also covers the time the
// test takes before the check.
test.each([
  [14, true],
  [16, false],
])('a lead time of 15 minutes is too long for a timeslot in %d minutes: %s', async (minutes, isLate) => {
  const start = new Date(Date.now() + minutes * 60_000);
  // Timeslots are in local time, but `toISOString` prints UTC. Shifting by the offset makes the
  // text show local time: at UTC−5 the offset is 300 minutes, so 15:00 UTC is printed as 10:00.
  // The split then yields the date and the time without milliseconds.
  const [fulfillment_date = '', from_time = ''] = new Date(start.getTime() - start.getTimezoneOffset() * 60_000)
    .toISOString()
    .split(/[T.]/);
  const { services } = await openWithReservation('pickup', {
    ...held,
    fulfillment_date,
    timeslot: { ...timeslot, from_time },
  });
  const product = { product_config: { lead_time: 15 } as StoreProduct['product_config'] };
  expect(services.reservationService.shouldShowLeadTimeAlert(product)).toBe(isLate);
});
