/*
 * Sends requests to the sandbox through `testClient` and checks the JSON of the replies: search
 * corrections, facets, sorting, paging, the purchase filter, pictures and rejected input. Several
 * tests compare replies with each other or with a sorted copy of themselves, so they need no fixed
 * prices or counts. Where an empty list would let a loop or comparison pass unnoticed, a minimum
 * size is asserted too.
 */
import { expect, test } from 'vitest';
import type { StoreProduct } from '../../app/shared/records/product';
import { createSandbox } from '../server';
import { testClient } from '../testClient';
import { assortment } from './assortment';

// Covers each outcome of a search. "mlik" finds nothing, becomes "milk" by one swap of letters and
// reports `SPELL_CORRECTION`; "coke" reports the same although it comes from a list of synonyms.
// "purple bananas" still finds nothing after correction, so the unknown word is dropped. "yeast"
// fails at every step and gets its own term back without a strategy.
test.each([
  { term: 'milk', finds: 'Dunmore Whole Milk', searched: 'milk', strategies: [] },
  { term: 'ICE', finds: 'Wobbly Moose Vanilla Ice Cream', searched: 'ICE', strategies: [] },
  { term: 'jalapenos', finds: 'Jalapeño Peppers', searched: 'jalapenos', strategies: [] },
  { term: 'mlik', finds: 'Dunmore Whole Milk', searched: 'milk', strategies: ['SPELL_CORRECTION'] },
  { term: 'peanut butter', finds: 'Nutterley Creamy Peanut Butter', searched: 'peanut butter', strategies: [] },
  { term: 'coke', finds: 'Fizzwell Diet Cola', searched: 'cola', strategies: ['SPELL_CORRECTION'] },
  { term: 'yeast', finds: undefined, searched: 'yeast', strategies: [] },
  { term: 'purple bananas', finds: 'Bananas', searched: 'bananas', strategies: ['REFORMULATION'] },
  { term: 'mlik&allow_autocorrect=false', finds: undefined, searched: 'mlik', strategies: [] },
])('a search for "$term" finds $finds', async ({ term, finds, searched, strategies }) => {
  // The term goes into the URL without encoding, which lets the last row append
  // `allow_autocorrect=false` as a second parameter.
  const reply = await testClient()('GET', `/store_products?sort=rank&search_term=${term}`);
  // An empty list gives `undefined` here, which is what the rows without a match expect.
  expect(reply.items[0]?.name).toBe(finds);
  expect(reply).toMatchObject({ primary_search_term: searched, recall_strategies_applied: strategies });
});

test('suggestions highlight the typed text and escape all other markup', async () => {
  const { product_autocompletes } = await testClient()('GET', '/autocomplete?search_term=sour%20c');
  // The reply is a list, so this needs one suggestion that equals the whole string, not just a
  // part of one.
  expect(product_autocompletes).toContain('<strong>sour c</strong>ream &amp; onion potato chips');
});

test('the product count of every facet matches the filtered list', async () => {
  const callApi = testClient({ signedIn: true });
  const search = 'search_term=cheese&tags=gluten_free';
  const { items: groups } = await callApi('GET', `/store_products/facets?${search}`);
  // Without groups, the loops below would pass without comparing anything.
  expect(groups.length).toBeGreaterThan(3);
  for (const { group_display_name, items } of groups)
    for (const { id, name, item_count } of items) {
      // Groups other than brands and categories consist of tags.
      const parameter = { Brands: 'brand_names', Categories: 'category_id' }[group_display_name as 'Brands'] ?? 'tags';
      // Encoding keeps a name that contains "&" or a space within its parameter.
      const list = await callApi('GET', `/store_products?${search}&${parameter}=${encodeURIComponent(id ?? name)}`);
      // The name is on both sides so that a failure shows which facet is wrong.
      expect([name, list.item_count]).toEqual([name, item_count]);
    }
});

test('a category lists the products of its subcategories, sorted and in pages', async () => {
  const callApi = testClient();
  const cheap = 'category_id=1&sort=price_low&limit=30';
  const first = await callApi('GET', `/store_products?${cheap}&offset=0`);
  const second = await callApi('GET', `/store_products?${cheap}&offset=30`);
  const items: StoreProduct[] = [...first.items, ...second.items];
  // Compares the price of one piece: 2 for $5 counts as 2.50. Loyalty prices are left out, so they
  // must not affect this order.
  const prices = items.map(({ sale_price, sale_quantity = 1, base_price }) =>
    sale_price ? sale_price / sale_quantity : base_price,
  );
  expect(prices).toEqual(prices.toSorted((one, other) => one - other));
  // 60 distinct ids prove that both pages of 30 are full and do not overlap.
  expect(new Set(items.map(({ id }) => id)).size).toBe(60);
  expect(items.every(({ categories }) => categories?.[0]?.id === '1')).toBe(true);
});

test('sorting by unit price converts units of measure', async () => {
  const { items } = await testClient()('GET', '/store_products?search_term=rice&sort=uom_price');
  // Converts to a price per ounce: $2 per lb becomes 2 / 16 = 0.125.
  const ounces = { oz: 1, lb: 16 } as Record<string, number>;
  const prices = items.map(({ uom_price: { price, uom } }: Required<StoreProduct>) => price / (ounces[uom] ?? 0));
  // Both units have to occur, or the order would say nothing about conversion.
  expect(new Set(items.map(({ uom_price }: Required<StoreProduct>) => uom_price.uom)).size).toBe(2);
  expect(prices).toEqual(prices.toSorted((one: number, other: number) => one - other));
});

test('a list can be filtered by purchase', async () => {
  const callApi = testClient({ signedIn: true });
  const { id } = (await callApi('GET', '/purchases')).items[0];
  const purchase = await callApi('GET', `/purchases/${id}`);
  const { items } = await callApi('GET', `/store_products?purchase_id=${id}`);
  const purchasedIds = purchase.items.map(({ store_product }: { store_product: StoreProduct }) => store_product.id);
  // Sorts both sides because only the set of products matters, not its order.
  expect(items.map((product: StoreProduct) => product.id).sort()).toEqual(purchasedIds.sort());
});

test('every product has an image', async () => {
  const sandbox = createSandbox();
  expect(assortment.length).toBeGreaterThan(400);
  for (const { id } of assortment) {
    const picture = await sandbox.fetch(new Request(`http://localhost:3000/pictures/products/${id}.svg`));
    expect([id, picture.status]).toEqual([id, 200]);
  }
});

test.each([
  ['GET', '/store_products/99999', 404],
  ['GET', '/store_products?offset=-60', 400],
  ['GET', '/store_products?limit=many', 400],
  ['GET', '/collections/unknown', 404],
  ['GET', '/offers/1', 404],
  ['GET', '/flyer?preview_token=guessed', 400],
  ['GET', '/flyer/categories/99', 404],
  ['GET', '/placements/featured_department/99', 404],
  ['POST', '/storeproduct_ratings', 400, { product_id: 101, rating: 6 }],
  ['PUT', '/cart', 400, { items: [{ store_product: { id: 101 }, quantity: -1 }] }],
  ['PUT', '/cart', 404, { items: [{ store_product: { id: 99999 }, quantity: 1 }] }],
  ['POST', '/cart/compare/weather', 400, {}],
  ['POST', '/cart/compare/store', 404, { store_id: 9 }],
  ['POST', '/cart/promo_codes', 400, { promo_code: 'GUESS' }],
])('%s %s is rejected with status %i', async (method, path, status, body?: object) => {
  // Signed in, because a route such as `/storeproduct_ratings` checks the registration before it
  // reads the body.
  const reply = await testClient({ signedIn: true })(method, path, body);
  expect(reply).toMatchObject({ status, error: expect.any(Number), message: expect.any(String) });
});

test('subscriptions have the same price in every store', async () => {
  const { items } = await testClient({ storeId: 205 })('GET', '/store_products?type=subscription');
  expect(items.map(({ base_price }: { base_price: number }) => base_price)).toEqual([49, 15]);
});
