import { expect, test } from 'vitest';
import type { Placement } from '../../app/shared/records/placement';
import { testClient } from '../testClient';

test('a clipped coupon takes its discount off the cart', async () => {
  const cart = [{ id: 801, quantity: 1 }];
  const guest = testClient({ cart });
  expect(await guest('PUT', '/offers/601', { clipped: true })).toMatchObject({ error: 40304 });
  expect(await guest('GET', '/cart')).toMatchObject({
    offer_total: '0.00',
    offer_progress: expect.arrayContaining([expect.objectContaining({ id: 601, clipped: false, completion_count: 1 })]),
  });

  const ask = testClient({ signedIn: true, cart });
  expect(await ask('PUT', '/offers/601', { clipped: true })).toMatchObject({ clipped: true });
  expect(await ask('GET', '/cart')).toMatchObject({ offer_total: '1.00', product_total: '2.00' });
});

test('next week’s ad has other deals', async () => {
  const ask = testClient();
  const { preview } = await ask('GET', '/flyer/preview');
  const idsOf = async (query: string) =>
    (await ask('GET', `/flyer?limit=300&${query}`)).items.flatMap(({ product }: Placement) => product?.id ?? []);
  const next = await idsOf(`preview_token=${preview.preview_token}`);
  expect(next.length).toBeGreaterThan(20);
  expect(await idsOf(`preview_timestamp=${preview.end_date}`)).toEqual(next);
  expect(await idsOf('')).not.toEqual(expect.arrayContaining(next.slice(0, 1)));
});

test('every placement leads somewhere', async () => {
  const ask = testClient({ signedIn: true });
  const { items } = await ask('GET', '/placements');
  expect(items.length).toBeGreaterThan(20);
  for (const { name, target } of items as Placement[]) {
    const { product, offer, collection, collection_list = [] } = target ?? {};
    const paths = [
      ...(product ? [`/store_products/${product.id}`] : []),
      ...(offer ? [`/offers/${offer.id}`] : []),
      ...[...collection_list, ...(collection ? [collection.id] : [])].map((id) => `/collections/${id}`),
    ];
    for (const path of paths) expect([name, (await ask('GET', path)).error]).toEqual([name, undefined]);
  }
});
