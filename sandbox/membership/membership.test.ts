/*
 * Runs the membership routes end to end against a fresh sandbox: joining, renewing, cancelling,
 * gift cards, and the effect on delivery fees. A test opens its own sandbox, sends requests
 * through `callApi`, and compares the answers. Time passes only through `sandbox.advanceDays`, so
 * renewal and expiry show up in the next request after it. Steps within a test build on each
 * other, since the sandbox keeps the shopper's state between requests.
 */
import { expect, test } from 'vitest';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

/**
 * `shopper` is spread last, so a test can override `signedIn: true`, for example with the name of
 * a certain shopper.
 */
function open(shopper: Parameters<typeof testClient>[0]) {
  const sandbox = createSandbox({ profile: 'membership' });
  return { sandbox, callApi: testClient({ signedIn: true, ...shopper }, sandbox) };
}

const CARD = { ext_id: 'card_visa', ext_payer_id: 'payer' };

test('a trial renews with the selected plan; a cancelled trial runs until its end', async () => {
  const { callApi, sandbox } = open({});
  const { subscription, ...rest } = await callApi('POST', '/subscriptions', { ...CARD, subscription_plan_id: 1 });
  // Joining with plan 1 already sets the plan that follows the trial, which is 2 unless the
  // shopper selects another.
  expect(subscription).toMatchObject({ subscription_plan: { id: 1 }, next_subscription_plan: { id: 2 } });
  expect(rest).toEqual({ eligible_for_trial: false, was_express_member: true });
  const change = (changes: object) =>
    callApi('PUT', '/subscriptions', { subscription_id: subscription.id, ...changes });
  // This must happen before the trial ends, because the renewal takes whichever next plan is
  // stored at that moment.
  await change({ next_subscription_plan_id: 3 });
  // Day 15 is one day after the trial's end on day 14. The paid period counts from day 14, so it
  // is one day old and still refundable. The id survives the renewal.
  sandbox.advanceDays(15);
  expect(await callApi('GET', '/subscriptions/current')).toMatchObject({
    subscription: { id: subscription.id, subscription_plan: { id: 3 }, refund_eligible: true },
  });

  const other = open({});
  const { subscription: trial } = await other.callApi('POST', '/subscriptions', { ...CARD, subscription_plan_id: 1 });
  const cancelled = await other.callApi('PUT', '/subscriptions', { subscription_id: trial.id, cancel: true });
  expect(cancelled.subscription).toMatchObject({ id: trial.id, autorenew: false });
  // Days 13 and 14 enclose the end: the membership still exists on day 13 and is gone when the 14
  // days are complete.
  other.sandbox.advanceDays(13);
  expect((await other.callApi('GET', '/subscriptions/current')).subscription).not.toBeNull();
  other.sandbox.advanceDays(1);
  expect(await other.callApi('GET', '/subscriptions/current')).toEqual({
    subscription: null,
    eligible_for_trial: false,
    was_express_member: true,
  });
});

test('a cancelled paid membership ends immediately, and a gift card adds a year once', async () => {
  const { callApi } = open({ membership: 'month' });
  const { subscription } = await callApi('GET', '/subscriptions/current');
  await callApi('PUT', '/subscriptions', { subscription_id: subscription.id, cancel: true });
  expect((await callApi('GET', '/subscriptions/current')).subscription).toBeNull();
  const redeem = () => callApi('POST', '/subscriptions/redeem_gift_card', { gift_card_token: 'GIFT-1234' });
  // The first redemption succeeds without a current membership, so it starts one. The second fails
  // because the code itself is used up.
  expect((await redeem()).subscription.subscription_plan).toMatchObject({ polytype: 'coupon' });
  expect(await redeem()).toMatchObject({ status: 400, message: 'This gift card is invalid.' });
});

// The errors follow the order of checks in the route: 1003 comes before any look at the plan, 1002
// concerns the trial alone, and 40017 comes from the charge, as that request names no card.
test.each<[membership: 'never' | 'former' | 'year', body: object, error: number]>([
  ['former', { ...CARD, subscription_plan_id: 1 }, 1002],
  ['year', { ...CARD, subscription_plan_id: 2 }, 1003],
  ['never', { subscription_plan_id: 2 }, 40017],
])('joining is rejected for a shopper with the state "%s" and the request %j', async (membership, body, error) => {
  expect(await open({ membership }).callApi('POST', '/subscriptions', body)).toMatchObject({ error });
});

test('members get free delivery for large orders, including the one with which they joined, even after editing it', async () => {
  // Above the minimum for free delivery only before discounts.
  const cart = [
    { id: 1204, quantity: 3 },
    { id: 502, quantity: 2 },
  ];
  const delivery = { intent: 'delivery', storeId: 205, signedIn: 'olivia', hasTimeslot: true } as const;
  const { callApi } = open({ ...delivery, cart, membership: 'former' });
  const before = await callApi('GET', '/cart');
  expect(before.delivery_fee).not.toBe('0.00');
  // `order` keeps the answer from before joining, so its fee can be compared with the one that is
  // read again later.
  const order = await callApi('POST', '/orders', {
    payment_type: 'cash',
    cart_id: before.id,
    delivery_address: { address1: '1104 Broad Street', postal_code: '27705' },
  });
  expect(order.estimated_totals.delivery_fee).not.toBe('0.00');
  await callApi('POST', '/subscriptions', { ...CARD, subscription_plan_id: 2, order_id: order.id });
  const { estimated_totals } = await callApi('GET', `/orders/${order.id}`);
  expect(estimated_totals.delivery_fee).toBe('0.00');
  const { order_items } = order;
  // The unchanged lines are priced again, now for a member. The same total shows that
  // recalculating doesn't bring the fee back.
  expect(await callApi('POST', `/orders/${order.id}/calculate_totals`, { order_items })).toMatchObject({
    estimated_totals: { total: estimated_totals.total },
  });
  // Placing the order has emptied the cart, so the same products are put in again.
  await callApi('PUT', '/cart', { items: cart.map(({ id, quantity }) => ({ store_product: { id }, quantity })) });
  expect((await callApi('GET', '/cart')).delivery_fee).toBe('0.00');
});
