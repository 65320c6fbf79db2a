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

const timeslot = { fulfillment_type: 'pickup', from_time: '10:00:00' } as Reservation['timeslot'];
const held = { id: 1, fulfillment_date: '2099-03-05T00:00:00', expiration: '2099-03-05T08:00:00', timeslot };

/** A shop with a held timeslot, the server's or one that only the shop knows, and the requests about it from then on. */
async function openHolding(intent: Intent, reservation?: Reservation) {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent, hasTimeslot: !reservation } });
  const { auth, reservationService, rootScope } = services;
  await auth.ready();
  await auth.setContext({ deliveryPostalCode: '27601' });
  await expect.poll(() => rootScope.isAppLoading).toBe(false);
  if (reservation) reservationService.reservation = reservation;
  else await reservationService.fetch();
  const fetch = vi.spyOn(globalThis, 'fetch');
  onTestFinished(() => fetch.mockRestore());
  const asked = () =>
    fetch.mock.calls
      .filter(([input]) => String(input).includes('/cart/reservation'))
      .map(([, options]) => options?.method);
  return { asked, sandbox, services };
}

test.each<[string, Intent, ContextChange & { store_id?: number }, string[]]>([
  ['postal code', 'delivery', { deliveryPostalCode: '28202' }, ['GET', 'DELETE']],
  ['way of shopping', 'pickup', { intent: 'delivery' }, ['GET', 'DELETE']],
  ['list to pickup', 'instore', { intent: 'pickup' }, ['GET']],
  ['pickup to list', 'pickup', { intent: 'instore' }, []],
  ['store', 'pickup', { store_id: 205 }, ['GET']],
])('the held timeslot after a change of %s', async (_, intent, change, requests) => {
  const { asked, services } = await openHolding(intent);
  const { store_id, ...context } = change;
  if (store_id) await services.auth.update({ store_id });
  else await services.auth.setContext(context);
  await expect.poll(() => asked()).toEqual(requests);
  expect(Boolean(services.reservationService.reservation)).toBe(!requests.includes('DELETE'));
});

test('a postal code that the server refuses costs nobody his timeslot', async () => {
  const { asked, sandbox, services } = await openHolding('delivery');
  const { auth, reservationService } = services;
  const context = auth.getContext();
  sandbox.fail('PATCH /user/context', 400);
  await auth.setContext({ deliveryPostalCode: '28202' }).catch(() => auth.updateUser({ context }));
  await expect.poll(() => asked()).toEqual(['GET']);
  expect(await reservationService.fetch()).not.toBeNull();
});

test('of two timeslots the one pressed last is held, here and on the server', async () => {
  const { sandbox, services } = await openHolding('pickup');
  const { reservationService, timeslotService } = services;
  const [first, last] = ((await timeslotService.getTimeslots('pickup')) ?? []).filter(isAvailable);
  sandbox.delay('POST /cart/reservation', 50);
  const made = [first, last].map((entry) => reservationService.makeReservation(entry as TimeslotEntry));
  // Asked for before they were made.
  await Promise.all([...made, reservationService.fetch()]);
  expect(reservationService.reservation?.timeslot.id).toBe(last?.timeslot.id);
  expect((await reservationService.fetch())?.timeslot.id).toBe(last?.timeslot.id);
});

test('a guest who chooses the way that the shop has proposed sees the next timeslot for it', async () => {
  const { services } = openShop('/no-such-page');
  const { auth, cartService, reservationService } = services;
  await expect.poll(() => cartService.cart).toBeTruthy();
  await reservationService.updateTimeslotPreview(cartService.getCartId(), false);
  await auth.setContext({ intent: 'pickup' });
  await expect.poll(() => reservationService.previewTimeslot).toBeTruthy();
});

test('the next timeslot is one for the way of shopping that another device has chosen', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { auth, http, reservationService } = services;
  const nextFor = () => reservationService.previewTimeslot?.timeslot.fulfillment_type;
  await expect.poll(nextFor).toBe('pickup');
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'delivery', deliveryPostalCode: '27516' } });
  await auth.fetch();
  await expect.poll(nextFor).toBe('delivery');
});

test('the timeslot of a placed order leaves with it, wherever its change has ended', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartStoreService, http, reservationService } = services;
  await expect.poll(() => cartStoreService.fields).toBeTruthy();
  const change = async (method: 'POST' | 'DELETE') => {
    await http.request(method, ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
    await cartStoreService.getShoppingList(true);
  };
  await change('POST');
  await expect.poll(() => reservationService.reservation).toBeTruthy();
  await change('DELETE');
  await expect.poll(() => reservationService.reservation).toBeNull();
});

test('who signs in keeps the timeslot that he holds, wherever the guest was', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'delivery' } });
  sandbox.newShopper({ signedIn: true, intent: 'delivery', hasTimeslot: true });
  await services.auth.ready();
  await services.auth.setContext({ deliveryPostalCode: '28801' });
  await services.auth.login('emma@example.com', 'groceries1');
  await expect.poll(() => services.reservationService.reservation?.timeslot.fulfillment_type).toBe('delivery');
  expect(await services.reservationService.fetch()).not.toBeNull();
});

test('the preview is that of the shopper’s way now, and of a time to come', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', hasTimeslot: true } });
  const { auth, reservationService, router } = services;
  await auth.ready();
  const preview = () => reservationService.previewTimeslot?.timeslot.fulfillment_type;
  await reservationService.fetch();
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27601' });
  await expect.poll(preview).toBe('delivery');
  // An answer for the way before comes last.
  sandbox.delay('GET /timeslots', 100);
  await auth.setIntent('pickup');
  expect(preview()).toBeUndefined();
  await auth.setIntent('delivery');
  await expect.poll(preview).toBe('delivery');
  reservationService.setDefaultReservation({
    fulfillment_date: '2020-01-01',
    timeslot: { ...timeslot, polytype: null },
  });
  await router.stateService.go('main.home');
  await expect.poll(() => reservationService.previewTimeslot?.fulfillment_date).not.toBe('2020-01-01');
});

test('a refused timeslot leaves the held one, and the preview shows only without one', async () => {
  const { sandbox, services } = await openHolding('pickup', held);
  const { reservationService } = services;
  const next = { fulfillment_date: '2099-03-06', timeslot };
  reservationService.setDefaultReservation(next);
  sandbox.fail('POST /cart/reservation', 403, 1, { message: 'Taken' });
  await expect(reservationService.makeReservation(next)).rejects.toMatchObject({ status: 403, message: 'Taken' });
  expect(reservationService).toMatchObject({ displayReservation: held, previewTimeslot: null });
  sandbox.fail('DELETE /cart/reservation', 500);
  services.legacyStorage.removeItem(CONTEXT_CHANGED_KEY);
  await reservationService.deleteReservation();
  // Another tab would try the same, and this one again.
  expect(services.legacyStorage.getItem(CONTEXT_CHANGED_KEY)).toBeNull();
  await expect.poll(() => reservationService.previewTimeslot?.timeslot.id).toBeTruthy();
  expect(reservationService).toMatchObject({
    reservation: null,
    displayReservation: reservationService.previewTimeslot,
  });
});

test('back from the hosted checkout, the app holds the time of the placed order no more', async () => {
  const { services } = await openHolding('pickup', held);
  await services.get(OneCartService).refreshAfterReturn();
  await expect.poll(() => services.reservationService.reservation).toBeNull();
});

test('whoever holds an expired timeslot is told once', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const soon = new Date(Date.now() + 500).toISOString().slice(0, 23);
  const { asked, sandbox, services } = await openHolding('pickup', { ...held, expiration: soon });
  const told = vi.fn();
  services.rootScope.on('reservationExpired', told);

  // Another device has chosen a later one.
  sandbox.respondWith('GET /cart/reservation', () => Response.json({ ...held, id: 2 }));
  vi.advanceTimersByTime(60_000);
  await expect.poll(() => services.reservationService.reservation?.id).toBe(2);
  expect(screen.queryByRole('dialog')).toBeNull();

  services.reservationService.reservation = { ...held, expiration: soon };
  sandbox.respondWith('GET /cart/reservation', () => Response.json({ ...held, expiration: soon }));
  sandbox.delay('DELETE /cart/reservation', 50);

  vi.advanceTimersByTime(60_000);
  const window = await screen.findByRole('dialog', { name: 'Reservation Expired.' });
  expect(window.textContent).toContain('Your reservation has expired, please select a new time slot.');
  await expect.poll(() => asked().filter((method) => method !== 'GET')).toEqual(['DELETE']);
  expect(told).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await expect.poll(() => told).toHaveBeenCalledOnce();
  expect(services.reservationService.reservation).toBeNull();
});

test('a device whose clock is ahead keeps the timeslot that it has just been given', async () => {
  const { asked, sandbox, services } = await openHolding('pickup', held);
  const given = { ...held, id: 2, expiration: '2026-01-01T08:00:00' };
  sandbox.respondWith('POST /cart/reservation', () => Response.json(given));
  await services.reservationService.makeReservation(held);
  await handleExpiredReservation(services);
  expect(asked()).toEqual(['POST']);
  expect(services.reservationService.reservation).toEqual(given);
});

test.each([
  [14, true],
  [16, false],
])('a product of 15 minutes is late for a timeslot in %d: %s', async (minutes, isLate) => {
  const start = new Date(Date.now() + minutes * 60_000);
  const [fulfillment_date = '', from_time = ''] = new Date(start.getTime() - start.getTimezoneOffset() * 60_000)
    .toISOString()
    .split(/[T.]/);
  const { services } = await openHolding('pickup', { ...held, fulfillment_date, timeslot: { ...timeslot, from_time } });
  const product = { product_config: { lead_time: 15 } as StoreProduct['product_config'] };
  expect(services.reservationService.shouldShowLeadTimeAlert(product)).toBe(isLate);
});
