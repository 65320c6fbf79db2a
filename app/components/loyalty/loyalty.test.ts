/*
 * Tests that the loyalty cards in the user record, in `userService` and in the legacy storage
 * agree after loading, changes and logout. A sandbox answers the requests; it can fail one or hold
 * its response back, which fixes the order of events.
 */
import { expect, test, vi } from 'vitest';
import { hasLoyaltyCard } from '../../platform/session/eligibility';
import { startServices } from '../../testing';

test('loyalty cards are available before their request succeeds, and are updated after changes', async () => {
  const { sandbox, services } = startServices('/', { shopper: { signedIn: true, storeId: 312 } });
  const { auth, legacyStorage, userService } = services;
  sandbox.fail('GET /loyalty_cards', 500);
  await auth.ready();
  // With the card request failing, the answer has to come from the user record.
  expect(hasLoyaltyCard(services)).toBe(true);

  const [card] = await userService.getLoyaltyCards();
  const points = auth.user?.loyalty_cards?.[0]?.points_balance ?? 0;
  // The record counts in hundredths: a balance of 250 there is expected as 2.5 on the card.
  expect(card?.points_balance).toBeCloseTo(points / 100);
  expect(userService.getLoyaltyCard()).toEqual(card);
  expect(legacyStorage.getItem('primary-card')).toEqual(card);

  const sent = vi.spyOn(globalThis, 'fetch');
  const cards = await userService.updateLoyaltyCards([...userService.loyaltyCards, { card_number: '400100200399' }]);
  const [, init] = sent.mock.calls.find(([, one]) => one?.method === 'PUT') ?? [];
  // The request has to carry the record's unit again, so a card that is read and sent back keeps
  // its balance.
  expect(JSON.parse(String(init?.body)).loyalty_cards[0].points_balance).toBe(points);
  expect(cards.map(({ card_number }) => card_number)).toEqual([card?.card_number, '400100200399']);

  await userService.updateLoyaltyCards([]);
  // Without cards the getter returns an empty string, but the storage `null`.
  expect([userService.getLoyaltyCard(), legacyStorage.getItem('primary-card')]).toEqual(['', null]);
});

test('a stale response removes no card, and logout clears the stored card', async () => {
  const { sandbox, services } = startServices('/', { shopper: { signedIn: 'noah', storeId: 312 } });
  const { auth, legacyStorage, rootScope, userService } = services;
  await auth.ready();
  await userService.getLoyaltyCards();
  let sendResponse: (reply: Response) => void = () => {};
  // Keeps `resolve`, so the test can answer after the update: the empty list arrives last although
  // its request is older than the change.
  sandbox.respondWith('GET /loyalty_cards', () => new Promise((resolve) => (sendResponse = resolve)));
  const late = userService.fetchLoyaltyCards();
  await userService.updateLoyaltyCards([{ card_number: '400100200399', primary_card: true }]);
  sendResponse(Response.json({ loyalty_cards: [] }));
  expect(await late).toHaveLength(1);
  expect(legacyStorage.getItem('primary-card')).toMatchObject({ card_number: '400100200399' });

  rootScope.broadcast('auth', 'userLoggingOut');
  expect(legacyStorage.getItem('primary-card')).toBeNull();
});
