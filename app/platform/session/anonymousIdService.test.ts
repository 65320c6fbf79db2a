import { expect, test } from 'vitest';
import type { User } from '../../shared/records/user';
import { openServices } from '../../testing';

test.each<[name: string, user: Partial<User>, id: string]>([
  ['a guest', { status: 'trial', segment_trial_id: 'dnm_3' }, 'dnm_7'],
  ['a shopper with a first visit', { status: 'complete', segment_trial_id: 'dnm_3' }, 'dnm_3'],
  ['a shopper without one', { status: 'complete', segment_trial_id: 'null' }, 'dnm_7'],
])('events know %s by name', async (_, user, expected) => {
  const { anonymousIdService } = openServices('/').services;
  await anonymousIdService.init({ id: 7, ...user } as User);
  expect(await anonymousIdService.getId()).toBe(expected);
  await anonymousIdService.setId('null');
  expect(await anonymousIdService.getId()).toBe('dnm_7');
});
