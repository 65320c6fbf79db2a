import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ContextChange } from '../../../platform/session/auth';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation } from '../../../shared/records/store';
import type { Intent } from '../../../shared/records/user';
import { openShop } from '../../../testing';

const timeslot = { fulfillment_type: 'pickup', from_time: '10:00:00' } as Reservation['timeslot'];
const held = { id: 1, fulfillment_date: '2099-03-05T00:00:00', expiration: '2099-03-05T08:00:00', timeslot };

/** A shop with a held timeslot, and the requests about it from then on. */
async function openHolding(intent: Intent, reservation: Reservation) {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent } });
  await services.auth.ready();
  await services.auth.setContext({ deliveryPostalCode: '27601' });
  await expect.poll(() => services.rootScope.isAppLoading).toBe(false);
  services.reservationService.reservation = reservation;
  const fetch = vi.spyOn(globalThis, 'fetch');
  onTestFinished(() => fetch.mockRestore());
  const asked = () =>
    fetch.mock.calls
      .filter(([input]) => String(input).includes('/cart/reservation'))
      .map(([, options]) => options?.method);
  return { asked, sandbox, services };
}

test.each<[string, Intent, ContextChange & { store_id?: number }, string[]]>([
  ['postal code, whatever else', 'pickup', { deliveryPostalCode: '28202', intent: 'delivery' }, ['DELETE']],
  ['way of shopping', 'pickup', { intent: 'delivery' }, ['GET', 'DELETE']],
  ['list to pickup', 'instore', { intent: 'pickup' }, ['GET', 'DELETE']],
  ['pickup to list', 'pickup', { intent: 'instore' }, []],
  ['store', 'instore', { store_id: 205 }, ['GET']],
])('the held timeslot after a change of %s', async (_, intent, change, requests) => {
  const { asked, services } = await openHolding(intent, held);
  const { store_id, ...context } = change;
  if (store_id) await services.auth.update({ store_id });
  else await services.auth.setContext(context);
  await expect.poll(() => asked()).toEqual(requests);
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
  await reservationService.deleteReservation();
  expect(reservationService).toMatchObject({ reservation: null, displayReservation: next, previewTimeslot: next });
});

test('back from the hosted checkout, the app holds the time of the placed order no more', async () => {
  const { services } = await openHolding('pickup', held);
  await services.get(OneCartService).catchUp();
  await expect.poll(() => services.reservationService.reservation).toBeNull();
});

test('whoever holds an expired timeslot is told once', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const soon = new Date(Date.now() + 500).toISOString().slice(0, 23);
  const { asked, sandbox, services } = await openHolding('pickup', { ...held, expiration: soon });
  const told = vi.fn();
  services.rootScope.on('reservationExpired', told);
  sandbox.delay('DELETE /cart/reservation', 50);

  vi.advanceTimersByTime(60_000);
  const window = await screen.findByRole('dialog', { name: 'Reservation Expired.' });
  expect(window.textContent).toContain('Your reservation has expired, please select a new time slot.');
  expect(asked()).toEqual(['DELETE']);
  expect(told).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await expect.poll(() => told).toHaveBeenCalledOnce();
  expect(services.reservationService.reservation).toBeNull();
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
