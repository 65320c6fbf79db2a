/*
 * Checks the offers through the API of the sandbox: a test client clips coupons, fills carts and
 * places orders, and the totals and progress in the responses are compared. Only the first test
 * looks at the offer data itself. The last one runs several orders in one sandbox, so its steps
 * build on each other.
 */
import { expect, test } from 'vitest';
import { allOffers } from '../products/offers';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

test('every offer refers to existing products', () => {
  // An offer is unusable if one of its product sets is empty, or if it has neither products nor a
  // minimum spend. Offers without gifts have no giftProducts and pass that check.
  const isEmpty = ({ conditionProducts, giftProducts, spend }: (typeof allOffers)[number]) =>
    conditionProducts.some(({ size }) => !size) || giftProducts?.size === 0 || !(conditionProducts.length || spend);
  // Comparing names instead of a count makes a failure show which offers are empty.
  expect(allOffers.filter(isEmpty).map(({ name }) => name)).toEqual([]);
  expect(
    Math.max(...allOffers.flatMap(({ conditionProducts }) => conditionProducts.map(({ size }) => size))),
  ).toBeGreaterThan(120);
});

// The first two cases enclose the minimum: 4 units reach 35.96 and 3 reach 26.97. Spending is
// reported as a decimal string, while the fixed price offer counts units and gives a number.
test.each([
  {
    what: 'is applied above its minimum spend',
    id: 611,
    cart: [{ id: 922, quantity: 4 }],
    less: '10.00',
    reached: '35.96',
  },
  {
    what: 'is not applied below its minimum spend',
    id: 611,
    cart: [{ id: 922, quantity: 3 }],
    less: '0.00',
    reached: '26.97',
  },
  { what: 'can set a fixed price', id: 604, cart: [{ id: 544, quantity: 1 }], less: '2.80', reached: 1 },
])('a clipped coupon $what', async ({ id, cart, less, reached }) => {
  const callApi = testClient({ signedIn: true, cart });
  await callApi('PUT', `/offers/${id}`, { clipped: true });
  expect(await callApi('GET', '/cart')).toMatchObject({
    offer_total: less,
    offer_progress: expect.arrayContaining([
      expect.objectContaining({ id, clipped: true, condition: expect.objectContaining({ current_value: reached }) }),
    ]),
  });
});

test('products of an incomplete offer count for other offers', async () => {
  const callApi = testClient({ signedIn: true, cart: [{ id: 708, quantity: 2 }] });
  // The cart is worth 4.12 + 0.46 = 4.58, far below the minimum spend of 611. That coupon uses up
  // no units, so 817 can still discount them.
  for (const id of [611, 817]) await callApi('PUT', `/offers/${id}`, { clipped: true });
  expect(await callApi('GET', '/cart')).toMatchObject({ product_total: '4.12', offer_total: '0.46' });
});

test('orders fill a stamp card, whose reward can be used once', async () => {
  const callApi = testClient({ signedIn: true }, createSandbox({ profile: 'fullOffers' }));
  const placeOrder = async (quantity: number) => {
    await callApi('PUT', '/cart', { items: [{ store_product: { id: 1035 }, quantity }] });
    const { items } = await callApi('GET', '/timeslots?fulfillment_type=pickup');
    const freeSlot = items.find(({ timeslot }: { timeslot: { unavailable: boolean } }) => !timeslot.unavailable);
    await callApi('POST', '/cart/reservation', freeSlot);
    expect(await callApi('POST', '/orders', { payment_type: 'cash' })).toMatchObject({ status: 'new' });
  };
  const getStampCard = async () => (await callApi('GET', '/offers/701')).continuity;
  // The card isn't activated yet, so these 4 items leave no stamps.
  await placeOrder(4);
  expect(await getStampCard()).toMatchObject({ offer_activated: false, cdn_count: 0 });
  await callApi('PUT', '/offers/701', { offer_activated: true });
  await placeOrder(7);
  expect(await getStampCard()).toMatchObject({ cdn_count: 7, rwd_count: 0, rwd_offer_id: null });
  expect(await callApi('GET', '/offers/751')).toMatchObject({ status: 404 });
  // 7 + 5 = 12 stamps fill the card of 10, which leaves 2 and earns reward 751.
  await placeOrder(5);
  expect(await getStampCard()).toMatchObject({ cdn_count: 2, rwd_count: 1, rwd_offer_id: 751 });
  expect(await callApi('GET', '/offers/751')).toMatchObject({ clipped: true });
  await placeOrder(3);
  expect(await callApi('GET', '/offers/751')).toMatchObject({ status: 404 });
});
