/*
 * Runs the address list service against a sandbox server to check that its local list stays
 * correct. `saveAddress`, `deleteAddress` and `fetchAddresses` are called while the sandbox loses,
 * delays or replaces responses, and the tests compare `addressItems` with what should remain. A
 * direct `http.request` goes past the list, so it stands for a change by another device. Tests
 * with a signed-in shopper wait for the session before they use the list, because its content
 * belongs to that user.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startServices } from '../../../testing';

const shopper = { signedIn: true, storeId: 312 };
/**
 * `address3` is a field that the request body must leave out. The tests add `postal_code`
 * themselves.
 */
const address = { address1: '1 Main St', address2: null, address3: 'x', city: 'Durham', province: 'NC' };

test('`addressItems` includes saves and deletions, even if a response is lost', async () => {
  const { sandbox, services } = startServices('/', { shopper });
  const { addressList, auth } = services;
  await auth.ready();
  const before = await addressList.fetchAddresses();
  const sent = vi.spyOn(globalThis, 'fetch');
  const { id } = await addressList.saveAddress({ ...address, postal_code: '27701' });
  // If no POST was sent, `init` is undefined and `JSON.parse` throws on the next line, so the
  // check can't pass by accident.
  const [, init] = sent.mock.calls.find(([, one]) => one?.method === 'POST') ?? [];
  expect(JSON.parse(String(init?.body))).not.toHaveProperty('address3');
  expect(addressList.getDefault()?.id).toBe(id);
  const duplicate = await addressList.saveAddress({ ...address, postal_code: '27701' });
  expect(duplicate.id).toBe(id);

  // With an id the save is an update: the entry is replaced and the length stays at `before.length
  // + 1`.
  await addressList.saveAddress({ ...address, id, city: 'Raleigh', postal_code: '27601' });
  expect(addressList.addressItems).toHaveLength(before.length + 1);
  sandbox.fail('DELETE /user_addresses/:id', 429, 1, { message: 'Not so fast.' });
  await expect(addressList.deleteAddress(id as number)).rejects.toMatchObject({ message: 'Not so fast.' });
  // The server has deleted the address although no response arrives. The deletion still has to
  // succeed, since `remove` is repeatable and ignores a "not found".
  sandbox.loseResponse('DELETE /user_addresses/:id');
  await addressList.deleteAddress(id as number);
  expect(addressList.addressItems).toEqual(before);
});

test('a new address is stored even if the list still contains the same one, which another device has deleted', async () => {
  const { services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { addressList, http } = services;
  const [first] = await addressList.getAddresses();
  // Bypasses `addressList`, which therefore still holds the deleted address when the same fields
  // are saved.
  await http.request('DELETE', ['user_addresses', first?.id ?? 0]);
  const { id } = await addressList.saveAddress({ ...first, id: undefined });
  const stored = await addressList.fetchAddresses();
  expect(stored.map((one) => one.id)).toContain(id);
});

test.each([
  ['stores under a new id', 99],
  ['merges with another one', 'first'],
])('an address that the server %s replaces the old one', async (_, returnedId) => {
  const { sandbox, services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { addressList } = services;
  const [first, second] = await addressList.getAddresses();
  // The ids are known only after the start, so the table uses `'first'` as a marker.
  const id = returnedId === 'first' ? first?.id : returnedId;
  sandbox.fail('PUT /user_addresses/:id', 200, 1, { ...second, id });
  await addressList.saveAddress({ ...second, city: 'Durham' });
  // The returned address comes first. For 99 the result is 99 and the first id; for `'first'` both
  // ids are equal and the set leaves one entry.
  expect(addressList.addressItems.map((one) => one.id)).toEqual([...new Set([id, first?.id])]);
});

test('a list response from before a save doesn’t remove the saved address', async () => {
  const { sandbox, services } = startServices('/404', { shopper });
  const { addressList, rootScope } = services;
  // Waits for the last event of the start.
  await new Promise((resolve) =>
    rootScope.on('auth', (...[event]) => void (event === 'contextUpdated' && resolve(event))),
  );
  const items = await addressList.getAddresses();
  sandbox.delay('GET /user_addresses', 50);
  sandbox.fail('GET /user_addresses', 200, 1, { items });
  // Not awaited, so that the save overlaps with the delayed response, which holds only the old
  // `items`.
  const fetching = addressList.fetchAddresses();
  const { id } = await addressList.saveAddress({ ...address, postal_code: '27701' });
  expect((await fetching)[0]?.id).toBe(id);
  expect(addressList.addressItems).toHaveLength(items.length + 1);
});

test('a login removes the addresses of the previous user', async () => {
  const { sandbox, services } = startServices('/404', { shopper });
  const { addressList, auth } = services;
  await auth.ready();
  // Without loaded addresses the last expectation would hold even if the login removed nothing.
  await vi.waitFor(() => expect(addressList.addressItems).not.toHaveLength(0), 20_000);
  // Keeps the next user's list from loading, so an empty list can only come from the removal.
  sandbox.fail('GET /user_addresses', 500, 9);
  await auth.login('olivia@example.com', 'groceries1');
  expect(addressList.addressItems).toEqual([]);
});

test('an address that is saved before the list is loaded is added to the list', async () => {
  const { sandbox, services } = startServices('/404', { shopper });
  sandbox.delay('GET /user_addresses', 100, 9);
  await services.auth.ready();
  const { addressList } = services;
  expect(addressList.addressItems).toEqual([]);
  await addressList.saveAddress({ ...address, postal_code: '27701' });
  // This shopper starts with two stored addresses, so the late list and the saved one give 2 + 1 =
  // 3.
  expect(addressList.addressItems).toHaveLength(3);
});

test.each([
  ['is lost', 0],
  ['has status 504', 504],
])('an address is added only once if the response %s', async (_, status) => {
  const { sandbox, services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { addressList, http } = services;
  const before = await addressList.getAddresses();
  const added = { ...address, postal_code: '27701' };
  if (!status) sandbox.loseResponse('POST /user_addresses');
  else
    sandbox.respondWith('POST /user_addresses', async () => {
      // Stores the address before answering 504, so the client sees a failure although the server
      // has done the work.
      await http.request('POST', ['user_addresses'], { body: added });
      return new Response('', { status });
    });
  const saved = await addressList.saveAddress(added);
  expect(saved.id).toBeTruthy();
  expect(addressList.addressItems).toHaveLength(before.length + 1);
});

test('an address counts as validated for 30 minutes', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { addressList } = startServices('/404').services;
  expect(addressList.checkAddressValidated(7)).toBe(false);
  addressList.markAddressValidated(7);
  // 30 minutes are 1,800,000 ms: one millisecond earlier the mark still counts, and at exactly 30
  // minutes it has expired.
  vi.advanceTimersByTime(1_799_999);
  expect(addressList.checkAddressValidated(7)).toBe(true);
  vi.advanceTimersByTime(1);
  expect(addressList.checkAddressValidated(7)).toBe(false);
});

test('an address that another device has deleted can be deleted, and a save creates it again', async () => {
  const { services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { addressList, http } = services;
  const [first, second] = await addressList.getAddresses();
  for (const one of [first, second]) await http.request('DELETE', ['user_addresses', one?.id ?? ''], { body: {} });
  // The server no longer knows this id, yet the deletion must resolve and drop the local entry.
  await addressList.deleteAddress(first?.id ?? '');
  const { id } = await addressList.saveAddress({ ...second, city: 'Durham' });
  expect(id).not.toBe(second?.id);
  expect(addressList.addressItems.map((one) => one.id)).toEqual([id]);
});
