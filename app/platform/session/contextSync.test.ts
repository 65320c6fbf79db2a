/*
 * Checks that the local store and shopping mode agree with the server when responses are lost,
 * late or out of order, or when another tab makes the change. Each test starts a shop, usually as
 * a pickup shopper of store 312, makes the sandbox lose, delay or hold certain requests, and then
 * acts through `auth`. Where both sides matter, it compares the local state with a direct read
 * through `userApi`, which bypasses the local state.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { isAvailable } from '../../components/context/timeslots/timeslotEntry';
import type { User } from '../../shared/records/user';
import { startServices } from '../../testing';
import { ContextSync } from './contextSync';
import { CONTEXT_CHANGED_KEY } from './contextUpdates';

// Also restores the clock if a test fails before it does so itself.
afterEach(() => void vi.useRealTimers());

/**
 * Waits until the route is settled, so that navigation is over before a test interferes with
 * requests.
 */
async function openPickup() {
  const shop = startServices('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  await expect.poll(() => shop.services.router.globals.current.name).toBe('main.404');
  return shop;
}

test('an update of store or shopping mode succeeds if only the response is lost', async () => {
  const { sandbox, services } = await openPickup();
  const { auth } = services;
  // The server has stored the change, but the client sees a failure and can learn of the success
  // only by reading the user.
  sandbox.loseResponse('PATCH /user');
  await auth.update({ store_id: 205 });
  expect(auth.getStore()).toBe(205);
  sandbox.loseResponse('PATCH /user/context');
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' });
  expect(auth.getContext()).toMatchObject({ intent: 'delivery', deliveryPostalCode: '27705' });
});

test('an update is sent again if the request did not reach the server, even if the second response is lost', async () => {
  const { sandbox, services } = await openPickup();
  const { auth, userApi } = services;
  // The first request never arrives; the second is carried out, but its response is lost. Success
  // therefore depends on both a second attempt and a check of the user.
  sandbox.loseRequest('PATCH /user');
  sandbox.loseResponse('PATCH /user');
  await auth.update({ store_id: 205 });
  sandbox.fail('PATCH /user/context', 503);
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' });
  // Reads from the server, since the local user alone wouldn't prove that the updates arrived.
  expect(await userApi.user.get()).toMatchObject({ store: { id: 205 }, context: { intent: 'delivery' } });
  expect(auth.getStore()).toBe(205);
});

test('an update rejects if two requests did not reach the server', async () => {
  const { sandbox, services } = await openPickup();
  // Imitates a public network's login page: status 200, but HTML where JSON is expected. It has to
  // count as a failure although the status is fine.
  const wifiLogin = () => new Response('<p>Sign in to our Wi-Fi</p>', { headers: { 'content-type': 'text/html' } });
  sandbox.respondWith('PATCH /user', wifiLogin, 2);
  await expect(services.auth.update({ store_id: 205 })).rejects.toHaveProperty('name', 'ApiFailure');
  sandbox.respondWith('PATCH /user/context', wifiLogin, 2);
  // Compares `address_id`: two addresses can have the same postal code.
  await expect(services.auth.setContext({ address_id: 2 })).rejects.toHaveProperty('name', 'ApiFailure');
  expect(services.auth.getStore()).toBe(312);
  // Compares `has_changed_store`: the shopper may confirm the preselected store.
  sandbox.fail('PATCH /user', 500, 2);
  await expect(services.auth.update({ store_id: 312, has_changed_store: true })).rejects.toHaveProperty('status', 500);
});

test('the user is re-fetched with backoff after a lost response', async () => {
  const { sandbox, services } = await openPickup();
  vi.useFakeTimers();
  sandbox.loseResponse('PATCH /user');
  const update = services.auth.update({ store_id: 205 });
  sandbox.loseResponse('GET /user', 6);
  // Status 0 means that no response came. The update rejects although the server already has store
  // 205, and the local store stays 312 until a later re-fetch succeeds.
  await expect(update).rejects.toHaveProperty('status', 0);
  expect(services.auth.getStore()).toBe(312);
  // The waits double: after 2 and 4 seconds the responses are still lost, and the attempt 8
  // seconds later gets through.
  await vi.advanceTimersByTimeAsync(2000 + 4000);
  expect(services.auth.getStore()).toBe(312);
  await vi.advanceTimersByTimeAsync(8000);
  vi.useRealTimers();
  await expect.poll(() => services.auth.getStore()).toBe(205);
});

test('`refetch` stops after a 4xx', async () => {
  const { sandbox, services } = await openPickup();
  vi.useFakeTimers();
  // Nine failures are more than needed, so a wrongly repeated request would fail as well and the
  // call count would show it.
  sandbox.fail('GET /user', 403, 9);
  const getUser = vi.spyOn(services.auth, 'fetch');
  void services.get(ContextSync).refetch();
  // Long enough for several attempts at waits of 2, 4, 8 and 16 seconds, which add up to 30.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(getUser).toHaveBeenCalledOnce();
});

test('a late response to a store update does not reset the shopping mode', async () => {
  const { sandbox, services } = await openPickup();
  const { auth } = services;
  sandbox.delay('PATCH /user', 50);
  sandbox.delay('GET /user', 100);
  // All four start without waiting for each other. The first fetch begins before both changes, so
  // its reply may carry old values, and the delays let replies arrive after the switch to instore.
  const requests = [auth.fetch(), auth.update({ store_id: 205 }), auth.setIntent('instore'), auth.fetch()];
  for (const request of requests) {
    await request;
    // Checked after each reply, because one that resets the mode could be hidden by the next.
    expect(auth.getContext().intent).toBe('instore');
  }
  expect(auth.getStore()).toBe(205);
  expect(await services.userApi.user.get()).toMatchObject({ store: { id: 205 }, context: { intent: 'instore' } });
});

test('`initializeContext` keeps a shopping mode whose update is pending', async () => {
  const { sandbox, services } = await openPickup();
  const { auth } = services;
  // The server still has pickup while `initializeContext` runs, so delivery exists only locally at
  // that point.
  const release = sandbox.holdRequest('PATCH /user/context');
  const saved = auth.setIntent('delivery');
  await auth.initializeContext();
  release();
  await saved;
  expect(auth.getContext().intent).toBe('delivery');
});

test('store and timeslot follow a change in another tab', async () => {
  const { services } = await openPickup();
  const { auth, http, reservationService, timeslotService, userApi } = services;
  // Changes the server behind the back of `auth`, as another tab would.
  await userApi.user.update({ store_id: 205 });
  const [entry] = ((await timeslotService.getTimeslots('pickup')) ?? []).filter(isAvailable);
  await http.request('POST', ['cart', 'reservation'], { body: entry });
  // Browsers send `storage` events only to other tabs, so the test dispatches one itself. The key
  // carries the `ls.` prefix of the stored entry.
  window.dispatchEvent(new StorageEvent('storage', { key: `ls.${CONTEXT_CHANGED_KEY}` }));
  await expect.poll(() => reservationService.reservation?.timeslot.id).toBe(entry?.timeslot.id);
  expect(auth.getStore()).toBe(205);
});

test('a profile response with another context re-fetches the store, too', async () => {
  const { services } = startServices('/404', { shopper: { signedIn: true, intent: 'pickup', storeId: 312 } });
  const { auth, http } = services;
  await auth.ready();
  // Both requests bypass `auth`, which still believes in store 312 and pickup when the profile
  // arrives.
  await http.request('PATCH', ['user'], { body: { store_id: 205 } });
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'delivery' } });
  await auth.getProfile();
  await expect.poll(() => [auth.getStore(), auth.getContext().intent]).toEqual([205, 'delivery']);
});

test('a late profile response does not reset a newer shopping mode', async () => {
  const { auth, userApi } = (await openPickup()).services;
  // Without an id, the reply is taken to belong to the current user, so this also covers that case
  // in `keepNewerValues`.
  const { id: _, ...older } = await userApi.user.getProfile();
  let respond = (_: Partial<User>) => {};
  // Lets the test decide when the profile arrives: here after the change to delivery.
  const response = new Promise<Partial<User>>((resolve) => {
    respond = resolve;
  });
  vi.spyOn(userApi.user, 'getProfile').mockReturnValueOnce(response);
  const request = auth.getProfile();
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' });
  // The reply brings a new name and the old pickup context. The name is taken over, while the
  // context changed locally in the meantime and is kept.
  respond({ ...older, first_name: 'Olivia' });
  await request;
  expect(auth.user).toMatchObject({ first_name: 'Olivia', context: { intent: 'delivery' } });
});
