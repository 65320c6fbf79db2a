/*
 * Checks which id `userApi.id` gives for events: the one that `init` stores for guests and
 * registered shoppers, and the one built when storage holds no usable id.
 */
import { expect, test } from 'vitest';
import type { User } from '../../shared/records/user';
import { openServices } from '../../testing';

const openSignedIn = async () => {
  const { services } = openServices('/', { shopper: { signedIn: true, storeId: 312 } });
  await services.auth.initializeUser();
  return services;
};

test.each<[name: string, user: Partial<User>, id: string]>([
  ['a guest', { status: 'trial', segment_trial_id: 'dnm_3' }, 'dnm_7'],
  ['a shopper with a first visit', { status: 'complete', segment_trial_id: 'dnm_3' }, 'dnm_3'],
  ['a shopper without one', { status: 'complete', segment_trial_id: 'null' }, 'dnm_7'],
])('events know %s by name', async (_, user, expected) => {
  const { storage, userApi } = await openSignedIn();
  await userApi.id.init({ id: 7, ...user } as User);
  expect(await userApi.id.getId()).toBe(expected);
  // The text "null" counts as no id, so even the shopper known as `dnm_3` now gets the id built
  // from the user that `init` remembered.
  await storage.setItem('kov_anonymous_id', 'null');
  expect(await userApi.id.getId()).toBe('dnm_7');
});
