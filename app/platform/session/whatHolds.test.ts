import { afterEach, expect, test, vi } from 'vitest';
import { openServices } from '../../testing';

afterEach(() => void vi.useRealTimers());

async function openPickup() {
  const shop = openServices('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  await expect.poll(() => shop.services.router.globals.current.name).toBe('main.404');
  return shop;
}

test('another store or way of shopping whose reply is lost is the shopper’s all the same', async () => {
  const { sandbox, services } = await openPickup();
  const { auth } = services;
  sandbox.lose('PATCH /user');
  await auth.update({ store_id: 205 });
  expect(auth.getStore()).toBe(205);
  sandbox.lose('PATCH /user/context');
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' });
  expect(auth.getContext()).toMatchObject({ intent: 'delivery', deliveryPostalCode: '27705' });
});

test('a change that got lost on its way there is a failure', async () => {
  const { sandbox, services } = await openPickup();
  sandbox.answer(
    'PATCH /user',
    () => new Response('<p>Sign in to our Wi-Fi</p>', { headers: { 'content-type': 'text/html' } }),
  );
  await expect(services.auth.update({ store_id: 205 })).rejects.toHaveProperty('name', 'ApiFailure');
  expect(services.auth.getStore()).toBe(312);
});

test('what holds shows once the connection is back', async () => {
  const { sandbox, services } = await openPickup();
  const reload = vi.spyOn(services.rootScope, 'reloadState');
  vi.useFakeTimers();
  sandbox.lose('PATCH /user');
  const changing = services.auth.update({ store_id: 205 });
  sandbox.lose('GET /user', 3);
  await expect(changing).rejects.toHaveProperty('status', 0);
  expect(services.auth.getStore()).toBe(312);
  await vi.advanceTimersByTimeAsync(2000 + 4000);
  expect(reload).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(8000);
  vi.useRealTimers();
  await expect.poll(() => reload.mock.calls.length).toBe(1);
  expect(services.auth.getStore()).toBe(205);
});
