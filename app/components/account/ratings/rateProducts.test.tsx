/*
 * Drives the rating page through the real router and services, with prepared server replies.
 * `rateAll` opens the page with a chosen number of products, and the tests then click through the
 * cards and check messages, button state and focus.
 */
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { openShop } from '../../../testing';

const shopper = { signedIn: true, storeId: 312 };

async function rateAll(count: number, points?: { awarded: number; balance: number }) {
  const { sandbox, services } = openShop('/account', { shopper });
  await services.auth.ready();
  // The products are fetched before the replies below are set up, so they can serve as the content
  // of the prepared list. A count of 0 gives an empty list.
  const items = await Promise.all([112, 229].slice(0, count).map((id) => services.productsService.getProduct(id)));
  sandbox.fail('GET /store_products', 200, 1, { items });
  // One rating per product is expected, hence `count`.
  sandbox.fail('POST /storeproduct_ratings', 200, count, { rating: 4, points });
  await act(() => services.router.stateService.go('main.account.rateProducts'));
}

const button = (name: string) => screen.findByRole<HTMLButtonElement>('button', { name });
const rate = async () => userEvent.click(await button('Set rating to 4 out of 5 stars'));

test('a rating earns points and enables the next product', async () => {
  await rateAll(2, { awarded: 2, balance: 1 });
  await screen.findByText('You have 2 more items to rate.');
  expect((await button('Next')).disabled).toBe(true);
  await rate();
  await screen.findByText('2 points added to your card 1 point.');
  await userEvent.click(await button('Next'));
  // The query keeps looking until the text appears, which bridges the 500 ms animation between the
  // cards.
  await screen.findByText('You have 1 more item to rate.');
  await screen.findByText('2/2');
  // The focus must land on the heading, since the clicked button is disabled again.
  expect(document.activeElement).toBe(screen.getByRole('heading', { level: 2 }));
  await rate();
  await userEvent.click(await button('Done'));
  // Two ratings with 2 points each.
  await screen.findByText('A total of 4 points was added to your Gather & Gain Rewards.');
});

test.each([
  ['without points', 1, 'You have rated all available products.'],
  ['without products', 0, 'You currently have no products to rate'],
])('the page shows its final message %s', async (_, count, text) => {
  await rateAll(count);
  // Without products there is no card to rate, and the message is there from the start.
  if (count) {
    await rate();
    await userEvent.click(await button('Done'));
  }
  await screen.findByText(text);
  await screen.findByRole('link', { name: 'Continue Ordering' });
});
