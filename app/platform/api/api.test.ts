import { expect, test, vi } from 'vitest';
import type { User } from '../../shared/records/user';
import { openServices } from '../../testing';

const openSignedIn = async () => {
  const { services } = openServices('/', { shopper: { signedIn: true, storeId: 312 } });
  await services.auth.initializeUser();
  return services;
};

test('an address goes out with just its own members', async () => {
  const { userApi } = await openSignedIn();
  const fetch = vi.spyOn(globalThis, 'fetch');
  const address = { id: 5, address1: '1 Main St', address2: null, address3: 'x', city: 'Durham', province: 'NC' };
  const { id } = await userApi.userAddresses.create({ ...address, postal_code: '27701' });
  const [, sent] = fetch.mock.calls.find(([url, init]) => /user_addresses/.test(String(url)) && init?.body) ?? [];
  expect(JSON.parse(String(sent?.body))).toEqual({
    address1: '1 Main St',
    address2: null,
    city: 'Durham',
    province: 'NC',
    postal_code: '27701',
  });
  const { items } = await userApi.userAddresses.getAll();
  expect(items.map((one) => one.id)).toContain(id);
  await userApi.userAddresses.remove(id as number);
  expect((await userApi.userAddresses.getAll()).items).toHaveLength(items.length - 1);
});

test('the shopper’s cards are known once they are asked for, and follow a change', async () => {
  const { loyaltyModule } = await openSignedIn();
  expect(loyaltyModule.isLoyaltyMember).toBe(false);
  await loyaltyModule.getLoyaltyCards();
  const [first] = loyaltyModule.loyaltyCards;
  expect(loyaltyModule.getPrimaryLoyaltyCard()).toEqual(first);
  await loyaltyModule.updateLoyaltyCards([]);
  expect(loyaltyModule.isLoyaltyMember).toBe(false);
});

test.each<[name: string, user: Partial<User>, id: string]>([
  ['a guest', { status: 'trial', segment_trial_id: 'dnm_3' }, 'dnm_7'],
  ['a shopper with a first visit', { status: 'complete', segment_trial_id: 'dnm_3' }, 'dnm_3'],
  ['a shopper without one', { status: 'complete', segment_trial_id: 'null' }, 'dnm_7'],
])('events know %s by name', async (_, user, expected) => {
  const { storage, userApi } = await openSignedIn();
  await userApi.id.init({ id: 7, ...user } as User);
  expect(await userApi.id.getId()).toBe(expected);
  await storage.setItem('kov_anonymous_id', 'null');
  expect(await userApi.id.getId()).toBe('dnm_7');
});
