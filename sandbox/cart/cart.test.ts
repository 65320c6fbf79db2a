/*
 * Exercises the cart routes through a test client and compares their replies with fixed amounts
 * and error codes. The tables cover pricing and the reasons for rejection; the single tests cover
 * merging, fees and comparisons. Each case creates its own client with the cart, intent or sign-in
 * that it needs. The expected amounts depend on the products and offers of the sandbox data, so a
 * change there can break them.
 */
import { expect, test } from 'vitest';
import { testClient } from '../testClient';

/**
 * Without options, product_config is null, as in the lines that world.fillCart creates.
 */
const line = (id: number, quantity: number, options?: object[]) => ({
  store_product: { id },
  quantity,
  product_config: options ? { options } : null,
});

/**
 * The size claims a price of 0. The expected subtotal of 41.99 shows that the server does not take
 * this price over.
 */
const cake = [
  { id: 3, base: { id: 301, name: '10 inch', price: 0 } },
  { id: 6, items: [{ id: 602 }, { id: 600 }] },
  { id: 7, text: 'Hi' },
];

// Subtotals belong to the lines before offers, and the total comes after them: three pizzas stay
// at 18.00 while the total falls to 16.00. For "3 for $7", rounding each piece to 2.33 first would
// give 6.99 instead of 7.00.
test.each([
  { what: 'the sale price', lines: [line(101, 3)], subtotals: ['2.07'], total: '2.07' },
  { what: 'a quarter for one of "4 for $5"', lines: [line(119, 1)], subtotals: ['1.25'], total: '1.25' },
  { what: 'the exact total for three of "3 for $7"', lines: [line(928, 3)], subtotals: ['7.00'], total: '7.00' },
  { what: 'the price of the weight', lines: [line(127, 1.75)], subtotals: ['3.48'], total: '3.48' },
  { what: 'the regular price without a loyalty card', lines: [line(124, 2)], subtotals: ['6.98'], total: '6.98' },
  { what: 'the loyalty price with a card', signedIn: true, lines: [line(124, 2)], subtotals: ['4.98'], total: '4.98' },
  {
    what: 'the option prices of the product, not of the request',
    lines: [line(421, 1, cake)],
    subtotals: ['41.99'],
    total: '36.99',
  },
  { what: 'less with an offer for two pizzas', lines: [line(615, 3)], subtotals: ['18.00'], total: '16.00' },
  {
    what: 'nothing for the salsa of the chips offer',
    lines: [line(901, 2), line(741, 1)],
    subtotals: ['6.00', '3.49'],
    total: '6.00',
  },
  { what: 'the price of the maximum quantity', lines: [line(136, 9)], subtotals: ['19.96'], total: '19.96' },
])('the cart charges $what', async ({ signedIn, lines, subtotals, total }) => {
  const callApi = testClient({ signedIn });
  const cart = await callApi('PUT', '/cart', { items: lines });
  expect(cart.items.map(({ subtotal }: { subtotal: string }) => subtotal)).toEqual(subtotals);
  expect(cart).toMatchObject({ product_total: total, cart_totals: { grocery: { product_total: total } } });
});

test('updates match lines by product and options, and keep the other lines', async () => {
  const callApi = testClient({ cart: [{ id: 101, quantity: 2 }] });
  const thin = [{ id: 1, option_name: 'Thickness', item: { id: 101, name: 'Thin' } }];
  const thick = [{ id: 1, option_name: 'Thickness', item: { id: 103, name: 'Thick' } }];
  await callApi('PUT', '/cart', { items: [line(301, 1, thin), line(301, 0.5, thick)], comment: 'Ring twice' });
  // Quantity 0 removes the thin line, and 2 replaces the earlier 0.5 instead of adding up to 2.5.
  // The line of product 101 and the comment are not sent again and have to survive.
  const cart = await callApi('PUT', '/cart', { items: [line(301, 0, thin), line(301, 2, thick)] });
  expect(cart.items).toMatchObject([
    { id: 101, quantity: 2 },
    { quantity: 2, store_product: { id: 301 }, product_config: { options: thick } },
  ]);
  expect(cart.comment).toBe('Ring twice');
});

test('validating the cart adds fees, taxes and tip', async () => {
  const callApi = testClient({ intent: 'delivery', cart: [{ id: 1204, quantity: 1 }] });
  // An empty list of items changes no lines, so this request only sets the tip.
  await callApi('PUT', '/cart', { items: [], tip_percent: '10' });
  const validated = await callApi('POST', '/cart/validate', { with_fees: true });
  // The tip is 10% of 12.99, rounded to 1.30. The total is 12.99 + 1.99 + 3.99 + 0.97 + 1.30 =
  // 21.24. The delivery fee is the default one.
  expect(validated).toMatchObject({
    product_total: '12.99',
    additional_fees: { service_fee: '1.99' },
    delivery_fee: '3.99',
    tax_total: '0.97',
    tip_total: '1.30',
    total: '21.24',
  });
});

// validateCart stops at the first problem, so a cart must pass the earlier checks to reach the
// error of its row. The birthday of the young shopper stays below the age limit until 2036.
test.each([
  { why: 'it is empty', cart: [], error: 40002 },
  { why: 'it is below the minimum', cart: [{ id: 101, quantity: 1 }], error: 40003 },
  { why: 'a product is out of stock', cart: [{ id: 139, quantity: 9 }], error: 40301, ids: [139] },
  {
    why: 'it contains beer for delivery',
    intent: 'delivery' as const,
    cart: [{ id: 1101, quantity: 1 }],
    error: 40301,
    ids: [1101],
  },
  {
    why: 'the shopper is too young',
    cart: [{ id: 1101, quantity: 1 }],
    error: 40307,
    sent: { user_birthday: '2015-01-01' },
  },
  {
    why: 'its timeslot is not reserved',
    cart: [{ id: 1204, quantity: 1 }],
    error: 40308,
    sent: { timeslot: { id: 1 } },
  },
])('a cart is rejected if $why', async ({ intent, cart, error, ids, sent = {} }) => {
  const reply = await testClient({ intent, cart })('POST', '/cart/validate', sent);
  // The ids are compared only in the rows that name them; spreading undefined adds nothing.
  expect(reply).toMatchObject({ error, ...(ids && { unavailable_item_ids: ids }) });
});

test('comparisons return what changes with another store, shopping mode or time', async () => {
  // The three products stand for different effects: 1101 becomes unavailable, 124 changes its
  // price and 421 needs lead time.
  const callApi = testClient({ intent: 'pickup', cart: [1101, 124, 421].map((id) => ({ id, quantity: 1 })) });
  expect(await callApi('POST', '/cart/compare/store', { store_id: 702 })).toMatchObject({
    product_blackout: [{ id: 1101 }],
    product_pricing: expect.arrayContaining([{ id: 124, old_price: '3.49', new_price: expect.any(String) }]),
    // Without the beer, the cart is below the minimum of this offer.
    offers: [{ id: 502 }],
  });
  expect(await callApi('POST', '/cart/compare/fulfillment', { fulfillment_type: 'delivery' })).toMatchObject({
    product_blackout: [{ id: 1101 }],
  });
  // toEqual also fails on additional kinds of changes, which toMatchObject in the calls above
  // would accept.
  expect(await callApi('POST', '/cart/compare/timeslot', { fulfillment_date: '2020-01-01 10:00:00' })).toEqual({
    configurable_product_leadtime: [{ id: 421, message: expect.any(String) }],
  });
});
