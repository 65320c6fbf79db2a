/*
 * Checks the sandbox API through test clients: that a coupon takes effect only once it is clipped,
 * that the preview of the flyer differs from the current one, and that placements lead to things
 * that exist. The tests make their own clients and share no state. Within a test the requests run
 * one after another, because later steps build on earlier answers.
 */
import { expect, test } from 'vitest';
import type { Placement } from '../../app/shared/records/placement';
import { testClient } from '../testClient';

test('a coupon reduces the total only after clipping', async () => {
  const cart = [{ id: 801, quantity: 1 }];
  const callApiAsGuest = testClient({ cart });
  // The guest's attempt has to fail and leave the cart without a discount, even though the
  // `completion_count` of 1 below shows that the cart counts towards the offer.
  expect(await callApiAsGuest('PUT', '/offers/601', { clipped: true })).toMatchObject({ error: 40304 });
  expect(await callApiAsGuest('GET', '/cart')).toMatchObject({
    offer_total: '0.00',
    offer_progress: expect.arrayContaining([expect.objectContaining({ id: 601, clipped: false, completion_count: 1 })]),
  });

  // A second client with the same cart, this time signed in. The clipping has to come before the
  // cart is read, or the 1.00 would not be taken off.
  const callApi = testClient({ signedIn: true, cart });
  expect(await callApi('PUT', '/offers/601', { clipped: true })).toMatchObject({ clipped: true });
  expect(await callApi('GET', '/cart')).toMatchObject({ offer_total: '1.00', product_total: '2.00' });
});

test('the preview of the weekly ad has other deals', async () => {
  const callApi = testClient();
  const { preview } = await callApi('GET', '/flyer/preview');
  // Placements without a product add nothing to the list. The limit of 300 keeps the comparison
  // from resting on a short first page.
  const getProductIds = async (query: string) =>
    (await callApi('GET', `/flyer?limit=300&${query}`)).items.flatMap(({ product }: Placement) => product?.id ?? []);
  const nextWeekIds = await getProductIds(`preview_token=${preview.preview_token}`);
  // Without this check, two empty lists would pass the next one.
  expect(nextWeekIds.length).toBeGreaterThan(20);
  // The token and the timestamp have to select the same flyer, with its products in the same
  // order.
  expect(await getProductIds(`preview_timestamp=${preview.end_date}`)).toEqual(nextWeekIds);
  // Looks for just the first id of the next week, so the two weeks may have other products in
  // common.
  expect(await getProductIds('')).not.toEqual(expect.arrayContaining(nextWeekIds.slice(0, 1)));
});

test('the target of every placement exists', async () => {
  const callApi = testClient({ signedIn: true });
  const { items } = await callApi('GET', '/placements');
  expect(items.length).toBeGreaterThan(20);
  for (const { name, target } of items as Placement[]) {
    const { product, offer, collection, collection_list = [] } = target ?? {};
    // A target that is only a URL has none of these fields and yields no paths, so such links are
    // not requested.
    const paths = [
      ...(product ? [`/store_products/${product.id}`] : []),
      ...(offer ? [`/offers/${offer.id}`] : []),
      ...[...collection_list, ...(collection ? [collection.id] : [])].map((id) => `/collections/${id}`),
    ];
    // The name is on both sides so that a failure shows which placement it belongs to.
    for (const path of paths) expect([name, (await callApi('GET', path)).error]).toEqual([name, undefined]);
  }
});
