/*
 * Tests which rewards appear in the totals, with what amounts and texts, and who sees the loyalty
 * placement. The services are started with a profile or shopper for the case, then
 * `LoyaltyService` is asked directly, without rendering.
 */
import { expect, test } from 'vitest';
import type { RewardDiscount } from '../../shared/records/loyalty';
import { startServices } from '../../testing';
import { LoyaltyService } from './loyaltyService';

const label = 'Gather & Gain Rewards';

// Amounts end up negative or 0 whatever their sign: '5.25' gives -5.25 and '-3.00' gives -3. For
// '0.00', `0 - Math.abs(0)` is 0, while plain negation would give -0, which the matcher tells from
// 0.
test.each<[string, Record<string, RewardDiscount> | undefined, object | undefined]>([
  ['an error text without a balance', undefined, { label, amount: 0, primaryInfo: expect.stringMatching(/^Sorry/) }],
  [
    'a discount for an amount',
    { gatherandgain: '5.25' },
    { label, amount: -5.25, primaryInfo: expect.stringMatching(/^Gather/) },
  ],
  ['a balance of 0', { gatherandgain: '0.00' }, { amount: 0 }],
  ['a balance marked as visible', { gatherandgain: { amount: '-3.00', visible: true } }, { amount: -3 }],
  ['no hidden balance', { gatherandgain: { amount: '3.00', visible: false } }, undefined],
  ['no balance without `visible`', { gatherandgain: { amount: '3.00' } }, undefined],
])('`getVisibleRewards` returns %s', (_, balances, shown) => {
  const { services } = startServices('/404');
  // Hidden rewards are filtered out of the list, so `reward` is undefined when none is left.
  const [reward] = services.get(LoyaltyService).getVisibleRewards(balances);
  if (shown) expect(reward).toMatchObject(shown);
  else expect(reward).toBeUndefined();
});

test('a reward without texts shows its ID as label, and `link` is replaced in the texts', () => {
  const rewards = { visible: ['stars', 'gatherandgain'] };
  const lang = { rewards: { gatherandgain: { secondaryInfo: '<a href="${link}">Card</a>' } } };
  const { services } = startServices('/404', { profile: { config: { rewards, lang } } });
  const shown = services.get(LoyaltyService).getVisibleRewards({ gatherandgain: '1.00' });
  // 'stars' has no balance either, but still gets its place, in the order of `visible`.
  expect(shown.map(({ label }) => label)).toEqual(['stars', label]);
  expect(shown[1]?.secondaryInfo).toBe('<a href="/account/loyalty">Card</a>');
});

test.each<[shown: boolean, string, signedIn: 'emma' | 'noah' | false]>([
  [false, 'a shopper with a card', 'emma'],
  [true, 'a shopper without a card', 'noah'],
  [true, 'a guest', false],
])('`showLoyaltyPlacement` returns %s for %s', async (shown, _, signedIn) => {
  const { services } = startServices('/404', { shopper: { signedIn, storeId: 312 } });
  await services.auth.ready();
  // The two `true` cases also need `enableLoyaltyPricing` to be on, since the method returns that
  // setting when it is falsy.
  expect(services.get(LoyaltyService).showLoyaltyPlacement()).toBe(shown);
});
