import { expect, test } from 'vitest';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

test('an order goes its way with the clock, and what comes too late is refused', async () => {
  const sandbox = createSandbox();
  const ask = testClient({ signedIn: true }, sandbox);
  const before = await ask('GET', '/orders/7001');
  expect(before).toMatchObject({ status: 'new', can_modify: true, can_cancel: true });

  for (const status of ['inprogress', 'loaded', 'done', 'shipped'] as const) {
    sandbox.advanceToOrderStatus(7001, status);
    expect(await ask('GET', '/orders/7001')).toMatchObject({ status, can_modify: false, can_cancel: false });
  }
  expect(await ask('POST', '/orders/7001/modify', { order_items: before.order_items })).toMatchObject({ status: 400 });
  expect(await ask('DELETE', '/orders/7001', before)).toMatchObject({ status: 400, error_code: 40301 });
});

test('every receipt stands on one page of the history, between the orders of its time', async () => {
  const ask = testClient({ signedIn: true });
  const receipts: number[] = [];
  let after = '';
  for (let hasMore = true; hasMore; ) {
    const query = `limit=20&one_cart_enabled=true&after=${after}`;
    const { items, _meta } = await ask('GET', `/orders?${query}`);
    const purchases = (await ask('GET', `/purchases?${query}`)).items;
    receipts.push(...purchases.map(({ id }: { id: number }) => id));
    if (_meta.has_next_page) expect(purchases.at(-1).timestamp >= items.at(-1).fulfillment_date).toBe(true);
    hasMore = _meta.has_next_page;
    after = _meta.end_cursor;
  }
  const { items } = await ask('GET', '/purchases');
  expect(receipts).toEqual(items.map(({ id }: { id: number }) => id));
});

test('the cart becomes an order and is free again; it knows when the store has begun', async () => {
  const sandbox = createSandbox();
  const ask = testClient({ signedIn: true, cart: [{ id: 112, quantity: 3 }] }, sandbox);
  const terms = { customer_comment: 'Side door', estimated_totals: { tip_total: '4.50' } } as never;
  sandbox.changeOrder(7001, terms);
  const order = await ask('GET', '/orders/7001');
  const cart = await ask('POST', '/cart/modify_order', { order });
  expect(cart).toMatchObject({ comment: 'Side door', tip_total: '4.50' });
  expect(cart).toMatchObject({ order: { id: 7001, can_modify: true }, items: [{ id: 112, quantity: 6 }, {}, {}, {}] });
  sandbox.advanceToOrderStatus(7001, 'inprogress');
  expect(await ask('GET', '/cart')).toMatchObject({ order: { id: 7001, can_modify: false } });
  expect(await ask('POST', '/cart/modify_order', { order })).toMatchObject({ status: 400 });
  expect(await ask('DELETE', '/cart/modify_order')).toMatchObject({ order: null, items: [] });
});

test('two cakes of one order are each compared with themselves', async () => {
  const ask = testClient({ signedIn: true });
  const cake = (size: number) => ({
    store_product: { id: 421 },
    quantity: 1,
    product_config: { options: [{ id: 3, base: { id: size } }] },
  });
  const order = await ask('POST', '/orders/7001/modify', { order_items: [cake(300), cake(301)] });
  await ask('POST', '/cart/modify_order', { order });
  expect(await ask('POST', '/cart/compare/timeslot', {})).toEqual({});
});

test('wine comes into an order whose time allows it', async () => {
  const sandbox = createSandbox();
  const ask = testClient({ signedIn: true }, sandbox);
  const { order_items, timeslot } = await ask('GET', '/orders/7001');
  const wine = { store_product: { id: 1101 }, quantity: 1 };
  for (const allow_alcohol of [false, true]) {
    sandbox.changeOrder(7001, { timeslot: { ...timeslot, allow_alcohol } });
    const change = { order_items: [...order_items, wine], user_birthday: '1980-01-01' };
    const { error } = await ask('POST', '/orders/7001/modify', change);
    expect(error).toBe(allow_alcohol ? undefined : 40307);
  }
});

test('an order that is changed at another store is fetched there', async () => {
  const ask = testClient({ signedIn: true });
  await ask('POST', '/cart/modify_order', { order: await ask('GET', '/orders/7001') });
  await ask('PATCH', '/user', { store_id: 205 });
  expect(await ask('POST', '/orders', { payment_type: 'cash' })).toMatchObject({ id: 7001, store_id: 205 });
  expect(await ask('GET', '/orders/7001')).toMatchObject({ store: { id: 205 } });
});

test('an order tells what its goods cost, and apart from them its subscription', async () => {
  const ask = testClient({ signedIn: true });
  const { order_items, estimated_totals: before } = await ask('GET', '/orders/7001');
  const plan = { store_product: { id: 1801 }, quantity: 1 };
  const changed = await ask('POST', '/orders/7001/calculate_totals', { order_items: [...order_items, plan] });
  const { pre_discount_product_total } = before;
  expect(changed.estimated_totals).toMatchObject({ pre_discount_product_total, subscription_total: '49.00' });
});

test('a plan that was ordered begins once, also when its order is changed', async () => {
  const ask = testClient({ signedIn: true });
  const change = async (items: object[]) => {
    await ask('POST', '/cart/modify_order', { order: await ask('GET', '/orders/7001') });
    await ask('PUT', '/cart', { items });
    return ask('POST', '/orders', { payment_type: 'cash' });
  };
  await change([{ store_product: { id: 1801 }, quantity: 1 }]);
  expect(await change([])).toMatchObject({ id: 7001, estimated_totals: { subscription_total: '49.00' } });
  expect((await ask('GET', '/user/enterprise_subscriptions')).items).toHaveLength(1);
});
