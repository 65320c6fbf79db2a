import { expect, test, vi } from 'vitest';
import { openServices } from '../../../testing';

test('the address book follows what is saved and deleted, under each of its names', async () => {
  const { sandbox, services } = openServices('/', { shopper: { signedIn: true, storeId: 312 } });
  const { addressList, auth, authModule, modals } = services;
  await auth.ready();
  const before = await addressList.fetchAddresses();
  const sent = vi.spyOn(globalThis, 'fetch');
  const address = { address1: '1 Main St', address2: null, address3: 'x', city: 'Durham', province: 'NC' };
  const { id } = await addressList.saveAddress({ ...address, postal_code: '27701' });
  const [, init] = sent.mock.calls.find(([, one]) => one?.method === 'POST') ?? [];
  expect(JSON.parse(String(init?.body))).not.toHaveProperty('address3');
  expect(addressList.getDefault()?.id).toBe(id);
  expect(authModule.addresses).toBe(addressList.addressItems);

  await addressList.saveAddress({ ...address, id, city: 'Raleigh', postal_code: '27601' });
  expect(addressList.addressItems).toHaveLength(before.length + 1);
  sandbox.fail('DELETE /user_addresses/:id', 429, 1, { message: 'Not so fast.' });
  await expect(addressList.deleteAddress(id as number)).rejects.toMatchObject({ status: 429 });
  await expect.poll(() => modals.windows.length).toBe(1);
  await addressList.deleteAddress(id as number);
  expect(addressList.addressItems).toEqual(before);
});
