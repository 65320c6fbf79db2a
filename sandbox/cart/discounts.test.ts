import { expect, test } from 'vitest';
import { allOffers } from '../products/offers';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

test('every offer is about goods that the shop has', () => {
  const isEmpty = ({ conditionProducts, giftProducts, spend }: (typeof allOffers)[number]) =>
    conditionProducts.some(({ size }) => !size) || giftProducts?.size === 0 || !(conditionProducts.length || spend);
  expect(allOffers.filter(isEmpty).map(({ name }) => name)).toEqual([]);
  expect(
    Math.max(...allOffers.flatMap(({ conditionProducts }) => conditionProducts.map(({ size }) => size))),
  ).toBeGreaterThan(120);
});

test.each([
  { what: 'dollars spent on some goods', id: 611, cart: [{ id: 922, quantity: 4 }], less: '10.00', reached: '35.96' },
  { what: 'too few of them', id: 611, cart: [{ id: 922, quantity: 3 }], less: '0.00', reached: '26.97' },
  { what: 'a price of its own', id: 604, cart: [{ id: 544, quantity: 1 }], less: '2.80', reached: 1 },
])('a clipped coupon counts $what', async ({ id, cart, less, reached }) => {
  const ask = testClient({ signedIn: true, cart });
  await ask('PUT', `/offers/${id}`, { clipped: true });
  expect(await ask('GET', '/cart')).toMatchObject({
    offer_total: less,
    offer_progress: expect.arrayContaining([
      expect.objectContaining({ id, clipped: true, condition: expect.objectContaining({ current_value: reached }) }),
    ]),
  });
});

test('an offer that is not reached yet leaves its goods to the others', async () => {
  const ask = testClient({ signedIn: true, cart: [{ id: 708, quantity: 2 }] });
  for (const id of [611, 817]) await ask('PUT', `/offers/${id}`, { clipped: true });
  expect(await ask('GET', '/cart')).toMatchObject({ product_total: '4.12', offer_total: '0.46' });
});

test('orders fill a card of stamps; its reward counts once', async () => {
  const ask = testClient({ signedIn: true }, createSandbox({ profile: 'fullOffers' }));
  const order = async (quantity: number) => {
    await ask('PUT', '/cart', { items: [{ store_product: { id: 1035 }, quantity }] });
    const { items } = await ask('GET', '/timeslots?fulfillment_type=pickup');
    const free = items.find(({ timeslot }: { timeslot: { unavailable: boolean } }) => !timeslot.unavailable);
    await ask('POST', '/cart/reservation', free);
    expect(await ask('POST', '/orders', { payment_type: 'cash' })).toMatchObject({ status: 'new' });
  };
  const stamps = async () => (await ask('GET', '/offers/701')).continuity;
  await order(4);
  expect(await stamps()).toMatchObject({ offer_activated: false, cdn_count: 0 });
  await ask('PUT', '/offers/701', { offer_activated: true });
  await order(7);
  expect(await stamps()).toMatchObject({ cdn_count: 7, rwd_count: 0, rwd_offer_id: null });
  expect(await ask('GET', '/offers/751')).toMatchObject({ status: 404 });
  await order(5);
  expect(await stamps()).toMatchObject({ cdn_count: 2, rwd_count: 1, rwd_offer_id: 751 });
  expect(await ask('GET', '/offers/751')).toMatchObject({ clipped: true });
  await order(3);
  expect(await ask('GET', '/offers/751')).toMatchObject({ status: 404 });
});
