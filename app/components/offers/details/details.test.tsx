/*
 * Checks the titles of offer products and the two places that show them. The titles are tested as
 * a pure function over small made-up offers. The previews and the paginated list run in a whole
 * shop against the sandbox, where a spy on `fetch` shows which requests are sent.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Offer } from '../../../shared/records/offer';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import { getProductTitles } from './offerTitles';

const EMMA = { signedIn: true, intent: 'pickup' } as const;

/**
 * A condition with three products, any of which count. Spreading it with `all_products` turns "Any
 * 3" into "All 3".
 */
const three = { type: 'products', products: { quantity: 3, products: [{ id: 1 }, { id: 2 }, { id: 3 }] } } as const;
/**
 * A discount on the condition's products. It extends the condition title and gives no reward
 * title.
 */
const off = (type: string, value: number) => ({ type: 'discount', discount: { type, value } });
/**
 * Two reward products at a reduced price, which give a reward title of their own.
 */
const gift = (type: string, value: number) => ({ type: 'products', products: { quantity: 2, type, value } });

// Each row has the two expected titles and then the offer. The second row shows that 12.5 percent
// is rounded down to 12%. The `brands` row has no title to continue, so the discount text loses
// its leading comma and starts with a capital letter. In the last row an offer that isn't
// activated gets the configured title, despite its products and its discount.
test.each<[wanted: string | undefined, given: string | undefined, offer: object]>([
  ['Buy Any 3, get $1.50 off Each', undefined, { condition: three, reward: off('amount', 1.5) }],
  ['Buy Any 3, get 12% off Each', undefined, { condition: three, reward: off('percent', 12.5) }],
  [
    'Buy All 3, get each for $2.00',
    undefined,
    { condition: { ...three, products: { ...three.products, all_products: true } }, reward: off('set_price', 2) },
  ],
  [
    'Get $1.00 off Each',
    undefined,
    { condition: { type: 'brands', brands: { quantity: 1 } }, reward: off('amount', 1) },
  ],
  [
    'Buy One',
    'Get 2 For Free',
    { condition: { type: 'products', products: { quantity: 1 } }, reward: gift('set_price', 0) },
  ],
  ['Buy Any 3', 'Get 2 For 50% Off', { condition: three, reward: gift('percent', 50) }],
  [
    'Our own',
    'Theirs',
    { condition: three, reward: gift('amount', 1), cdn_collection_title: 'Our own', rwd_collection_title: 'Theirs' },
  ],
  [
    'Qualifying Products',
    undefined,
    { condition: three, reward: off('amount', 1), continuity: { offer_activated: false } },
  ],
])('an offer\'s condition and reward products have the titles "%s" and "%s"', (condition, reward, offer) => {
  // No progress is passed, so titles that would come from it are missing here.
  expect(getProductTitles(createServices(), offer as Offer)).toEqual({ condition, reward });
});

test('each part of an offer shows its products and, if there are more, a link to all', async () => {
  const { services } = openShop('/offers/505', { shopper: EMMA });
  // Set up after the shop has opened but before anything is awaited, so that the later product
  // requests are recorded.
  const sent = vi.spyOn(globalThis, 'fetch');
  await screen.findByRole('heading', { level: 1, name: /^Pasta night/ });
  const headings = (await screen.findAllByRole('heading', { level: 2 })).map(({ textContent }) => textContent);
  expect(headings).toEqual(['Take one of these', 'And one of these', 'Terms & Conditions']);
  // Seven kinds of pasta and three sauces: only the first group is longer than the preview.
  expect(screen.getAllByRole('link', { name: /^See More/ })).toHaveLength(1);
  // Keeps only requests below the offer, from `offers/505/` on. A request for the offer itself has
  // no slash after the ID and drops out.
  const getRequests = () => sent.mock.calls.flatMap(([url]) => String(url).match(/offers\/505\/.*/) ?? []);
  // An offer in several parts gets the products of all of them with a single request.
  expect(getRequests()).toEqual(['offers/505/v2/products?limit=5']);

  await services.router.stateService.go('main.offers.details', { offerId: '502' });
  await screen.findByRole('heading', { level: 1, name: /^Spend \$35/ });
  await waitFor(() => expect(screen.queryByRole('link', { name: /^See More/ })).toBeNull());
  // The condition of this offer is an amount to spend, so there are no products to ask for.
  expect(sent.mock.calls.some(([url]) => String(url).includes('offers/502/'))).toBe(false);
});

test('the page of an offer\'s products shows an error with a working "Retry" button', async () => {
  const { sandbox } = openShop('/offers/611/condition_products?page=3', { shopper: EMMA });
  // Makes the first request for the list fail, while the one after "Retry" succeeds.
  sandbox.fail('GET /offers/611/condition_products', 500);
  const sent = vi.spyOn(globalThis, 'fetch');
  (await screen.findByRole('button', { name: 'Retry' })).click();
  // The third page holds the 12 products that follow the first 120.
  expect(await screen.findAllByRole('group', { name: 'Product' })).toHaveLength(12);
  const queries = sent.mock.calls.flatMap(([url]) => String(url).match(/condition_products\?(.*)/)?.[1] ?? []);
  // Both requests must be equal: the retry keeps the page and its offset of (3 - 1) * 60.
  expect(queries.map((query) => Object.fromEntries(new URLSearchParams(query)))).toEqual(
    Array(2).fill({ offerId: '611', page: '3', offset: '120', limit: '60' }),
  );
});
