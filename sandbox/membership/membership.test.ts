import { expect, test } from 'vitest';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

function open(shopper: Parameters<typeof testClient>[0]) {
  const sandbox = createSandbox({ profile: 'membership' });
  return { sandbox, ask: testClient({ signedIn: true, ...shopper }, sandbox) };
}

const CARD = { ext_id: 'card_visa', ext_payer_id: 'payer' };

test('a trial goes on as the plan that was chosen, or ends at its end when it was cancelled', async () => {
  const { ask, sandbox } = open({});
  const { subscription, ...rest } = await ask('POST', '/subscriptions', { ...CARD, subscription_plan_id: 1 });
  expect(subscription).toMatchObject({ subscription_plan: { id: 1 }, next_subscription_plan: { id: 2 } });
  expect(rest).toEqual({ eligible_for_trial: false, was_express_member: true });
  const change = (changes: object) => ask('PUT', '/subscriptions', { subscription_id: subscription.id, ...changes });
  await change({ next_subscription_plan_id: 3 });
  sandbox.advanceDays(15);
  expect(await ask('GET', '/subscriptions/current')).toMatchObject({
    subscription: { id: subscription.id, subscription_plan: { id: 3 }, refund_eligible: true },
  });

  const other = open({});
  const { subscription: trial } = await other.ask('POST', '/subscriptions', { ...CARD, subscription_plan_id: 1 });
  const cancelled = await other.ask('PUT', '/subscriptions', { subscription_id: trial.id, cancel: true });
  expect(cancelled.subscription).toMatchObject({ id: trial.id, autorenew: false });
  other.sandbox.advanceDays(13);
  expect((await other.ask('GET', '/subscriptions/current')).subscription).not.toBeNull();
  other.sandbox.advanceDays(1);
  expect(await other.ask('GET', '/subscriptions/current')).toEqual({
    subscription: null,
    eligible_for_trial: false,
    was_express_member: true,
  });
});

test('a paid membership stops at once; a gift card gives a year, and does so once', async () => {
  const { ask } = open({ membership: 'month' });
  const { subscription } = await ask('GET', '/subscriptions/current');
  await ask('PUT', '/subscriptions', { subscription_id: subscription.id, cancel: true });
  expect((await ask('GET', '/subscriptions/current')).subscription).toBeNull();
  const redeem = () => ask('POST', '/subscriptions/redeem_gift_card', { gift_card_token: 'GIFT-1234' });
  expect((await redeem()).subscription.subscription_plan).toMatchObject({ polytype: 'coupon' });
  expect(await redeem()).toMatchObject({ status: 400, message: 'This gift card is invalid.' });
});

test.each<[membership: 'never' | 'former' | 'year', body: object, error: number]>([
  ['former', { ...CARD, subscription_plan_id: 1 }, 1002],
  ['year', { ...CARD, subscription_plan_id: 2 }, 1003],
  ['never', { subscription_plan_id: 2 }, 40017],
])('who is "%s" to the membership and sends %j is refused', async (membership, body, error) => {
  expect(await open({ membership }).ask('POST', '/subscriptions', body)).toMatchObject({ error });
});

test('members have a large order brought for nothing, also the one with which they have joined, and when it is changed', async () => {
  // Above the minimum for free delivery only before discounts.
  const cart = [
    { id: 1204, quantity: 3 },
    { id: 502, quantity: 2 },
  ];
  const delivery = { intent: 'delivery', storeId: 205, signedIn: 'olivia', hasTimeslot: true } as const;
  const { ask } = open({ ...delivery, cart, membership: 'former' });
  const before = await ask('GET', '/cart');
  expect(before.delivery_fee).not.toBe('0.00');
  const order = await ask('POST', '/orders', {
    payment_type: 'cash',
    cart_id: before.id,
    delivery_address: { address1: '1104 Broad Street', postal_code: '27705' },
  });
  expect(order.estimated_totals.delivery_fee).not.toBe('0.00');
  await ask('POST', '/subscriptions', { ...CARD, subscription_plan_id: 2, order_id: order.id });
  const { estimated_totals } = await ask('GET', `/orders/${order.id}`);
  expect(estimated_totals.delivery_fee).toBe('0.00');
  const { order_items } = order;
  expect(await ask('POST', `/orders/${order.id}/calculate_totals`, { order_items })).toMatchObject({
    estimated_totals: { total: estimated_totals.total },
  });
  await ask('PUT', '/cart', { items: cart.map(({ id, quantity }) => ({ store_product: { id }, quantity })) });
  expect((await ask('GET', '/cart')).delivery_fee).toBe('0.00');
});
