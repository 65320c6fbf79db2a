/*
 * Checks that the page ends up with the store and shopping mode that the server has, whatever
 * happens to single replies. The sandbox loses, fails or delays replies, or the tests change the
 * user behind the page's back; then they compare what `auth` reports. Most start as a guest with
 * pickup at store 312 and move to store 205 or to delivery, so a stale value is easy to tell from
 * a new one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { isAvailable } from '../../components/context/timeslots/timeslotFacts';
import type { User } from '../../shared/records/user';
import { openServices } from '../../testing';
import { CHOSEN } from './choices';

// Also restores the clock if a test fails before it does so itself.
afterEach(() => void vi.useRealTimers());

async function openPickup() {
  const shop = openServices('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  await expect.poll(() => shop.services.router.globals.current.name).toBe('main.404');
  return shop;
}

test('another store or way of shopping whose reply is lost is the shopper’s all the same', async () => {
  const { sandbox, services } = await openPickup();
  const { auth } = services;
  // The server applies the change and only its reply is lost, so asking for the user afterwards
  // shows store 205 and the update succeeds.
  sandbox.lose('PATCH /user');
  await auth.update({ store_id: 205 });
  expect(auth.getStore()).toBe(205);
  sandbox.lose('PATCH /user/context');
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' });
  expect(auth.getContext()).toMatchObject({ intent: 'delivery', deliveryPostalCode: '27705' });
});

test('a change that got lost on its way there is a failure', async () => {
  const { sandbox, services } = await openPickup();
  // Has status 200 but no JSON, like the login page of a public network: the change never reached
  // the server.
  const notThere = () => new Response('<p>Sign in to our Wi-Fi</p>', { headers: { 'content-type': 'text/html' } });
  sandbox.answer('PATCH /user', notThere);
  await expect(services.auth.update({ store_id: 205 })).rejects.toHaveProperty('name', 'ApiFailure');
  sandbox.answer('PATCH /user/context', notThere);
  // An order would go to the address before, also where both have one postal code.
  await expect(services.auth.setContext({ address_id: 2 })).rejects.toHaveProperty('name', 'ApiFailure');
  expect(services.auth.getStore()).toBe(312);
  // So is the first choice of the store that is his anyhow.
  sandbox.fail('PATCH /user', 500);
  // The store is 312 already, so comparing ids alone would take this for a success. The missing
  // `has_changed_store` on the user shows that the change wasn't applied.
  await expect(services.auth.update({ store_id: 312, has_changed_store: true })).rejects.toHaveProperty('status', 500);
});

test('what holds shows once the connection is back', async () => {
  const { sandbox, services } = await openPickup();
  vi.useFakeTimers();
  sandbox.lose('PATCH /user');
  const changing = services.auth.update({ store_id: 205 });
  // Loses the check right after the failure and the retries after 2 and 6 seconds. The next one, 8
  // seconds later, gets a reply, so store 205 shows after 14 seconds.
  sandbox.lose('GET /user', 3);
  await expect(changing).rejects.toHaveProperty('status', 0);
  expect(services.auth.getStore()).toBe(312);
  await vi.advanceTimersByTimeAsync(2000 + 4000);
  expect(services.auth.getStore()).toBe(312);
  await vi.advanceTimersByTimeAsync(8000);
  vi.useRealTimers();
  await expect.poll(() => services.auth.getStore()).toBe(205);
});

test('a server that says no isn’t asked again and again', async () => {
  const { sandbox, services } = await openPickup();
  vi.useFakeTimers();
  // A rejection is an answer, so it ends the retries. Nine failures are prepared so that repeated
  // requests would be rejected as well.
  sandbox.fail('GET /user', 403, 9);
  const ask = vi.spyOn(services.authModule, 'getUser');
  void services.authModule.whatHolds.catchUp();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ask).toHaveBeenCalledOnce();
});

test('a store that is answered late doesn’t bring the old way of shopping back', async () => {
  const { sandbox, services } = await openPickup();
  const { auth } = services;
  sandbox.delay('PATCH /user', 50);
  sandbox.delay('GET /user', 100);
  // All four start without waiting for each other. The first `fetch` is slower than the store
  // update, so replies can carry a state from before `setIntent`.
  const answers = [auth.fetch(), auth.update({ store_id: 205 }), auth.setIntent('instore'), auth.fetch()];
  for (const answer of answers) {
    await answer;
    // Checked after each reply, because a later one could hide that the old mode was back for a
    // moment.
    expect(auth.getContext().intent).toBe('instore');
  }
  expect(auth.getStore()).toBe(205);
  expect(await services.userApi.user.get()).toMatchObject({ store: { id: 205 }, context: { intent: 'instore' } });
});

test('what is chosen in another tab holds here, too', async () => {
  const { services } = await openPickup();
  const { auth, http, reservationService, timeslotService, userApi } = services;
  // Goes to the API directly, past `auth`, so this page doesn't know of the change, just as if
  // another tab had made it.
  await userApi.user.update({ store_id: 205 });
  const [entry] = ((await timeslotService.getTimeslots('pickup')) ?? []).filter(isAvailable);
  await http.request('POST', ['cart', 'reservation'], { body: entry });
  // Browsers send `storage` events only to other documents, so the test has to dispatch its own.
  window.dispatchEvent(new StorageEvent('storage', { key: `ls.${CHOSEN}` }));
  await expect.poll(() => reservationService.reservation?.timeslot.id).toBe(entry?.timeslot.id);
  expect(auth.getStore()).toBe(205);
});

test('who hears by the profile that he gets his groceries in another way by now hears from which store, too', async () => {
  const { services } = openServices('/404', { shopper: { signedIn: true, intent: 'pickup', storeId: 312 } });
  const { auth, authModule, http } = services;
  await auth.ready();
  await http.request('PATCH', ['user'], { body: { store_id: 205 } });
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'delivery' } });
  // The profile reveals the new mode but not the store. The differing context makes the page fetch
  // the user, which brings store 205.
  await authModule.getUserProfile();
  await expect.poll(() => [auth.getStore(), auth.getContext().intent]).toEqual([205, 'delivery']);
});

test('a profile that was asked for before the shopper chose another way doesn’t undo that', async () => {
  const { auth, authModule } = (await openPickup()).services;
  const { id: _, ...older } = await authModule.api.user.getProfile();
  let answer = (_: Partial<User>) => {};
  // Keeps the resolver, so that the test decides when the profile arrives.
  const answered = new Promise<Partial<User>>((resolve) => {
    answer = resolve;
  });
  vi.spyOn(authModule.api.user, 'getProfile').mockReturnValueOnce(answered);
  const asked = auth.getProfile();
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' });
  // The late reply still says pickup. Its new first name is taken over, but its context must lose
  // against the newer choice.
  answer({ ...older, first_name: 'Olivia' });
  await asked;
  expect(auth.user).toMatchObject({ first_name: 'Olivia', context: { intent: 'delivery' } });
});
