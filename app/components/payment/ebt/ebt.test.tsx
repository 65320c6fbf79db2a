/*
 * Tests the EBT card through the page and through the service alone, against a sandbox server. The
 * first test follows one card from typing to removal while spies record requests, storage and
 * console output. The second checks that the service drops cards that are out of date.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { clickButton, openShop, startServices } from '../../../testing';

const shopper = { signedIn: true, storeId: 312 };

test('an EBT card can be added and removed; its number is only sent to the card processor', async () => {
  const { sandbox, services } = openShop('/account/snap-ebt', { shopper });
  const { ebtCardService, rootScope, userAnalytics } = services;
  // The spies are set before the number is typed, so that they see each later call that could
  // carry it.
  const logFailure = vi.spyOn(userAnalytics, 'logUserEbtClientTokenizeFailed');
  const onEbtCard = vi.fn();
  const sent = vi.spyOn(globalThis, 'fetch');
  const stored = vi.spyOn(Storage.prototype, 'setItem');
  const logged = (['log', 'warn', 'error'] as const).map((name) => vi.spyOn(console, name));
  await clickButton('Add');
  const field = await screen.findByRole<HTMLInputElement>('textbox', { name: /EBT Card/ });
  const add = screen.getByRole<HTMLButtonElement>('button', { name: 'Add Card' });
  await userEvent.click(field);
  // 15 digits, one fewer than the form requires. The digit typed below completes the number and
  // enables the button.
  await userEvent.paste('600486123456789');
  await waitFor(() => expect(field.value).toBe('6004 8612 3456 789'));
  expect(add.disabled).toBe(true);
  await userEvent.type(field, '0');
  expect(field.value).toBe('6004 8612 3456 7890');

  // The first attempt gets a session that the card processor refuses; the second gets a valid one.
  sandbox.fail('GET /payment/ebt/session_token', 200, 1, { ebt_session_id: 'too old' });
  await clickButton('Add Card');
  await screen.findByText('Error adding EBT card. Please verify card number and try again');
  expect(logFailure).toHaveBeenCalledExactlyOnceWith({ error_code: '2' });
  // After the refusal the service calls `createCard` without a session id. JSON leaves out
  // undefined fields, hence the body `{}`.
  expect(sent.mock.calls.filter(([, init]) => init?.method === 'POST').at(-1)?.[1]?.body).toBe('{}');
  await clickButton('Add Card');
  await screen.findByText('EBT ending in 7890');

  // The optional character between the groups finds the number with or without the mask's spaces.
  const withNumber = (calls: unknown[][]) =>
    calls.filter((call) => /6004.?8612.?3456.?7890/.test(JSON.stringify(call)));
  const processor = 'http://localhost:3001/ClientTokenizeCard';
  // Two requests carry the number, one for each attempt, and both go to the processor.
  expect(withNumber(sent.mock.calls).map(([address]) => address)).toEqual([processor, processor]);
  expect(withNumber([stored, ...logged].flatMap(({ mock }) => mock.calls as unknown[][]))).toEqual([]);

  rootScope.on('ebtCard', onEbtCard);
  await clickButton('Remove');
  await clickButton('Remove Card');
  await waitFor(() => expect(ebtCardService.userHasEbtCard).toBe(false));
  expect(onEbtCard).toHaveBeenCalledWith({ userHasEbtCard: false, lastFourEbtDigits: null, instrumentId: null });
  await screen.findByRole('button', { name: 'Add' });
});

test('a card that was removed on another device disappears, and so does the card of the previous shopper', async () => {
  const { sandbox, services } = startServices('/404', { shopper });
  const { auth, ebtCardService } = services;
  await auth.ready();
  // Returns the digits that the service holds afterwards, not those of the reply, so a discarded
  // reply can be told from an accepted one.
  async function fetchCard(card: object) {
    sandbox.respondWith('GET /payment/ebt/card', () => Response.json(card));
    await ebtCardService.getEbtCard();
    return ebtCardService.lastFourEbtDigits;
  }
  expect(await fetchCard({ card_last_four: '7890', instrument_id: 1 })).toBe('7890');
  // An empty record means that the shopper has no card, so the stored one is cleared.
  expect(await fetchCard({})).toBeNull();
  expect(await fetchCard({ card_last_four: '7890', instrument_id: 1 })).toBe('7890');
  auth.updateLocalUser({ id: 99 });
  expect(ebtCardService.userHasEbtCard).toBe(false);

  // `getEbtCard` notes the shopper's id before it waits. The id changes from 99 to 100 while the
  // request is pending, so the reply for 99 must not be stored.
  const pending = fetchCard({ card_last_four: '7890', instrument_id: 1 });
  auth.updateLocalUser({ id: 100 });
  expect(await pending).toBeNull();
});
