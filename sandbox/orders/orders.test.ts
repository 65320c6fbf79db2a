/*
 * Tests the order routes through a client that calls the API like a storefront, covering status
 * changes, order edit mode, the history pages, alcohol, stores and subscriptions. Most of them
 * work on the seeded order 7001. Tests that move the clock or alter a record directly create the
 * sandbox themselves and hand it to the client, so that both act on the same world.
 */
import { expect, test } from 'vitest';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

test('the order status advances with the clock, and late changes are rejected', async () => {
  const sandbox = createSandbox();
  const callApi = testClient({ signedIn: true }, sandbox);
  const before = await callApi('GET', '/orders/7001');
  expect(before).toMatchObject({ status: 'new', can_modify: true, can_cancel: true });

  // Follows the sequence in which statuses advance. The clock only moves forward, so a status
  // listed too early would be skipped and never reached again.
  for (const status of ['inprogress', 'loaded', 'done', 'shipped'] as const) {
    sandbox.advanceToOrderStatus(7001, status);
    expect(await callApi('GET', '/orders/7001')).toMatchObject({ status, can_modify: false, can_cancel: false });
  }
  expect(await callApi('POST', '/orders/7001/modify', { order_items: before.order_items })).toMatchObject({
    status: 400,
  });
  // Cancelling too late has an error code of its own, unlike the 40013 of a late modification.
  expect(await callApi('DELETE', '/orders/7001', before)).toMatchObject({ status: 400, error_code: 40301 });
});

test('every receipt is on exactly one page of the order history, among the orders of its period', async () => {
  const callApi = testClient({ signedIn: true });
  const receipts: number[] = [];
  let after = '';
  // Follows the cursor of the orders until there are no more pages.
  for (let hasMore = true; hasMore; ) {
    // Both lists get the same query, so the cursor taken from the orders also selects the
    // purchases of that period.
    const query = `limit=20&one_cart_enabled=true&after=${after}`;
    const { items, _meta } = await callApi('GET', `/orders?${query}`);
    const purchases = (await callApi('GET', `/purchases?${query}`)).items;
    receipts.push(...purchases.map(({ id }: { id: number }) => id));
    // A purchase older than the last order of the page belongs to a later page. The final page has
    // no such limit, as it takes all remaining receipts. The dates are compared as strings.
    if (_meta.has_next_page) expect(purchases.at(-1).timestamp >= items.at(-1).fulfillment_date).toBe(true);
    hasMore = _meta.has_next_page;
    after = _meta.end_cursor;
  }
  const { items } = await callApi('GET', '/purchases');
  // Comparing with the list fetched without a cursor reveals missing, repeated and misplaced
  // receipts alike.
  expect(receipts).toEqual(items.map(({ id }: { id: number }) => id));
});

test('order edit mode loads the order into the cart, shows its current status, and can be cancelled', async () => {
  const sandbox = createSandbox();
  // Starts with 3 of a product that the order contains 6 times. The 6 expected below shows that
  // the order replaces the cart; merging them would give 9.
  const callApi = testClient({ signedIn: true, cart: [{ id: 112, quantity: 3 }] }, sandbox);
  // The tip travels from the order's totals through 450 cents in the cart state back to "4.50".
  const changes = { customer_comment: 'Side door', estimated_totals: { tip_total: '4.50' } } as never;
  sandbox.changeOrder(7001, changes);
  const order = await callApi('GET', '/orders/7001');
  const cart = await callApi('POST', '/cart/modify_order', { order });
  expect(cart).toMatchObject({ comment: 'Side door', tip_total: '4.50' });
  expect(cart).toMatchObject({ order: { id: 7001, can_modify: true }, items: [{ id: 112, quantity: 6 }, {}, {}, {}] });
  sandbox.advanceToOrderStatus(7001, 'inprogress');
  // The cart was filled before the clock moved, so a copied order would still report can_modify as
  // true here.
  expect(await callApi('GET', '/cart')).toMatchObject({ order: { id: 7001, can_modify: false } });
  expect(await callApi('POST', '/cart/modify_order', { order })).toMatchObject({ status: 400 });
  // Leaving edit mode must work even though the order itself can no longer be changed.
  expect(await callApi('DELETE', '/cart/modify_order')).toMatchObject({ order: null, items: [] });
});

test('a cancelled order can’t be changed any more, not even its card', async () => {
  const callApi = testClient({ signedIn: true });
  expect(await callApi('DELETE', '/orders/7001')).toMatchObject({ status: 'cancelled', can_update: false });
  // An ordinary payment body, naming the card that createOrder sets by default.
  const payment = { payment_type: 'auth_capture', auth_capture: { payment_instrument: { ext_id: 'card_visa' } } };
  expect(await callApi('PUT', '/orders/7001', payment)).toMatchObject({ status: 400, error: 40013 });
});

test('emptying the cart in order edit mode keeps the payment of the order', async () => {
  const callApi = testClient({ signedIn: true });
  await callApi('POST', '/cart/modify_order', { order: await callApi('GET', '/orders/7001') });
  // This empties only the items. Leaving edit mode is a different request, DELETE
  // /cart/modify_order, which also removes the order.
  await callApi('DELETE', '/cart');
  expect(await callApi('GET', '/cart')).toMatchObject({ order: { id: 7001 }, items: [] });
  expect(await callApi('GET', '/cart/payment')).toMatchObject({
    auth_capture: { payment_instrument: { last_four_digits: '4242' } },
  });
});

test('ordering the groceries keeps the catering cart, which can be ordered next', async () => {
  const sandbox = createSandbox();
  const shopper = { signedIn: true, intent: 'pickup', storeId: 205, hasTimeslot: true } as const;
  // Both clients share one sandbox and differ in the mode header, which makes the second one work
  // on the catering cart.
  const groceries = testClient({ ...shopper, cart: [{ id: 502, quantity: 5 }] }, sandbox);
  const catering = testClient(shopper, sandbox, { 'X-Kovra-Mode': 'catering' });
  // The response contains the ids of both carts, so each can be ordered by its own id below.
  const { ids } = await catering('PUT', '/cart', { items: [{ store_product: { id: 1701 }, quantity: 1 }] });
  await groceries('POST', '/orders', { payment_type: 'cash', cart_id: ids.grocery });
  // With the groceries ordered, the regular client sees the catering item, and the catering cart
  // has kept its id.
  expect(await groceries('GET', '/cart')).toMatchObject({ ids: { catering: ids.catering }, items: [{ id: 1701 }] });
  sandbox.newShopper(shopper);
  expect(await catering('POST', '/orders', { payment_type: 'cash', cart_id: ids.catering })).toMatchObject({
    fulfillment_type: 'catering_pickup',
  });
});

test('comparisons distinguish two lines of the same product', async () => {
  const callApi = testClient({ signedIn: true });
  // The two cakes differ only in the id of their base. Matching lines by product alone would
  // confuse them and report a difference.
  const cake = (size: number) => ({
    store_product: { id: 421 },
    quantity: 1,
    product_config: { options: [{ id: 3, base: { id: size } }] },
  });
  const order = await callApi('POST', '/orders/7001/modify', { order_items: [cake(300), cake(301)] });
  await callApi('POST', '/cart/modify_order', { order });
  // An empty object means that the comparison found no changes.
  expect(await callApi('POST', '/cart/compare/timeslot', {})).toEqual({});
});

test('alcohol can only be added to an order if its timeslot allows it', async () => {
  const sandbox = createSandbox();
  const callApi = testClient({ signedIn: true }, sandbox);
  const { order_items, timeslot } = await callApi('GET', '/orders/7001');
  const wine = { store_product: { id: 1101 }, quantity: 1 };
  // False has to come first: once the wine is accepted, the order contains alcohol, and
  // checkAlcohol would return early without looking at the timeslot.
  for (const allow_alcohol of [false, true]) {
    sandbox.changeOrder(7001, { timeslot: { ...timeslot, allow_alcohol } });
    // The birthday satisfies the age check, which leaves the timeslot to decide.
    const change = { order_items: [...order_items, wine], user_birthday: '1980-01-01' };
    const { error } = await callApi('POST', '/orders/7001/modify', change);
    expect(error).toBe(allow_alcohol ? undefined : 40307);
  }
});

test('editing an order in another store moves it to that store', async () => {
  const callApi = testClient({ signedIn: true });
  await callApi('POST', '/cart/modify_order', { order: await callApi('GET', '/orders/7001') });
  await callApi('PATCH', '/user', { store_id: 205 });
  // Placing the cart in edit mode updates the existing order, so the id stays 7001 while the store
  // changes.
  expect(await callApi('POST', '/orders', { payment_type: 'cash' })).toMatchObject({ id: 7001, store_id: 205 });
  // Reads the order again to check that the stored record has moved too, including its store
  // object.
  expect(await callApi('GET', '/orders/7001')).toMatchObject({ store: { id: 205 } });
});

test('order totals list subscriptions separately from products', async () => {
  const callApi = testClient({ signedIn: true });
  const { order_items, estimated_totals: before } = await callApi('GET', '/orders/7001');
  const plan = { store_product: { id: 1801 }, quantity: 1 };
  const changed = await callApi('POST', '/orders/7001/calculate_totals', { order_items: [...order_items, plan] });
  const { pre_discount_product_total } = before;
  // The plan must raise subscription_total alone; the product total has to equal the one from
  // before the plan was added.
  expect(changed.estimated_totals).toMatchObject({ pre_discount_product_total, subscription_total: '49.00' });
});

test('editing an order does not start its subscription again', async () => {
  const callApi = testClient({ signedIn: true });
  // Runs a complete edit: loads the order into the cart, sends the items, and places the order
  // again.
  const change = async (items: object[]) => {
    await callApi('POST', '/cart/modify_order', { order: await callApi('GET', '/orders/7001') });
    await callApi('PUT', '/cart', { items });
    return callApi('POST', '/orders', { payment_type: 'cash' });
  };
  await change([{ store_product: { id: 1801 }, quantity: 1 }]);
  // The second edit sends no items, yet the plan from the first edit is still in the order and
  // gets placed again. Exactly one subscription may exist afterwards.
  expect(await change([])).toMatchObject({ id: 7001, estimated_totals: { subscription_total: '49.00' } });
  expect((await callApi('GET', '/user/enterprise_subscriptions')).items).toHaveLength(1);
});
