/*
 * Runs the collection dialog inside the whole shop: opens it through its service, turns a page and
 * then navigates away.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { openShop } from '../../../testing';

test('the collection dialog is paginated, and closes on navigation', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  act(() => services.collectionModal.open(['collections', 'specials']));
  const collection = within(await screen.findByRole('dialog', { name: 'Collections' }));
  // A function, so that polling reads the heading again after the page has changed.
  const first = async () => (await collection.findAllByRole('heading', { level: 2 }))[0]?.textContent;
  const product = await first();
  await userEvent.click(collection.getByRole('button', { name: 'Next' }));
  await expect.poll(first).not.toBe(product);
  expect(collection.getByRole('button', { name: '2' }).ariaCurrent).toBe('page');
  // `void` discards the promise of the transition, so `act` runs synchronously and `waitFor`
  // awaits the closing.
  act(() => void services.router.stateService.go('main.shop'));
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Collections' })).toBeNull());
});
