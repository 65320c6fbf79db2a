/*
 * Checks which id `init` chooses for a user and what `getId` returns when the stored one is
 * unusable.
 */
import { expect, test } from 'vitest';
import type { User } from '../../shared/records/user';
import { startServices } from '../../testing';

test.each<[name: string, user: Partial<User>, id: string]>([
  ['built from the user id for a guest', { status: 'trial', segment_trial_id: 'dnm_3' }, 'dnm_7'],
  ['`segment_trial_id` for a registered shopper', { status: 'complete', segment_trial_id: 'dnm_3' }, 'dnm_3'],
  ['built from the user id if that is "null"', { status: 'complete', segment_trial_id: 'null' }, 'dnm_7'],
])('the anonymous id is %s', async (_, user, expected) => {
  const { anonymousIdService } = startServices('/').services;
  await anonymousIdService.init({ id: 7, ...user } as User);
  expect(await anonymousIdService.getId()).toBe(expected);
  // `getId` refuses a stored "null" and builds the id from the user that `init` kept, even where
  // `dnm_3` was stored before.
  await anonymousIdService.setId('null');
  expect(await anonymousIdService.getId()).toBe('dnm_7');
});
