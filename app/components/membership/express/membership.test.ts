/*
 * Checks `Membership` and the `Express` state it writes to, without rendering the membership
 * pages. Each test starts the services for one kind of shopper, lets the first fetch finish, and
 * then calls the actions directly. The expected request lists matter as much as the resulting
 * state, because they prove that nothing is bought twice and that an uncertain result is checked.
 * Several tests make local state and server disagree on purpose, as if another device had been
 * used.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { NewExpressSubscription } from '../../../shared/records/membership';
import { type Shopper, startServices } from '../../../testing';
import { Membership } from './membership';
import { getAdList } from './plans';

async function open(shopper: Shopper = {}) {
  const shop = startServices('/404', {
    profile: 'membership',
    shopper: { signedIn: true, intent: 'pickup', ...shopper },
  });
  const { express, get } = shop.services;
  // The spy is installed only after the first fetch has ended, so `getRequests` starts out empty.
  await waitFor(() => expect(express.hasLoaded).toBe(true));
  const request = vi.spyOn(shop.services.http, 'request');
  /** Returns the membership requests sent after the start. */
  const getRequests = () =>
    request.mock.calls.map(([method, path]) => `${method} ${path}`).filter((call) => call.includes('subscriptions'));
  return { ...shop, express, membership: get(Membership), getRequests };
}

const TRIAL: NewExpressSubscription = { ext_id: 'card_visa', ext_payer_id: 'payer', subscription_plan_id: 1 };
/**
 * Paths are arrays, which a template string joins with commas: `['subscriptions', 'current']`
 * becomes “subscriptions,current”.
 */
const [FETCH, JOIN] = ['GET subscriptions,current', 'POST subscriptions'];

test('`getCurrentSubscription` shares a pending request, except with `force`', async () => {
  const { getRequests, express, membership } = await open();
  await membership.getCurrentSubscription();
  expect(getRequests()).toEqual([]);
  // Forget the state, or the calls below would be answered from it without a request.
  express.userCurrentSubscription = undefined;
  await Promise.all([membership.getCurrentSubscription(), membership.getCurrentSubscription()]);
  expect(getRequests()).toEqual(['GET subscriptions,current']);
  await Promise.all([membership.getCurrentSubscription(true), membership.getCurrentSubscription(true)]);
  // One shared request from before plus two forced ones, which are not shared.
  expect(getRequests()).toHaveLength(3);
});

test('a stale response doesn’t overwrite a later change', async () => {
  const { express, membership, sandbox } = await open({ membership: 'trial' });
  let respond: (reply: Response) => void = () => {};
  // A copy of the state with the reminder still on, to be delivered after it has been turned off.
  const old = Response.json(express.userCurrentSubscription);
  sandbox.respondWith('GET /subscriptions/current', () => {
    return new Promise((resolve) => {
      respond = resolve;
    });
  });
  const pendingFetch = membership.getCurrentSubscription(true);
  // The change ends with a forced fetch of its own, which replaces `pendingFetch`. The held
  // request is then no longer the latest, so its reply is returned but not stored.
  await membership.toggleReminder();
  respond(old);
  await pendingFetch;
  expect(express.userCurrentSubscription?.subscription?.send_reminder_on).toBeFalsy();
});

test('changing the plan keeps a card that was selected on another device', async () => {
  const { express, membership, services } = await open({ membership: 'year' });
  const subscription_id = express.userCurrentSubscription?.subscription?.id;
  // Sent past `Membership`, so the stored state still has the old card. `updateMembershipPlan` has
  // to fetch the card again, or it would send the old one back.
  await services.http.request('PUT', ['subscriptions'], { body: { subscription_id, ext_id: 'card_master' } });
  await membership.updateMembershipPlan(3);
  expect(express.userCurrentSubscription?.subscription?.ext_instrument_id).toBe('card_master');
});

test('a membership is bought once despite parallel calls, a lost response and a failed check', async () => {
  const { getRequests, express, membership, sandbox } = await open();
  sandbox.loseResponse('POST /subscriptions');
  const [first, second] = await Promise.all([membership.subscribe(TRIAL), membership.subscribe(TRIAL)]);
  // Both calls share one purchase: a check for an existing membership, the purchase, and a fetch
  // that recovers the lost reply.
  expect(getRequests()).toEqual([FETCH, JOIN, FETCH]);
  expect(first.subscription?.id).toBe(second.subscription?.id);
  expect(express.getMembershipStatus()).toBe('TRIAL');

  const later = await open();
  // Holding the purchase lets its preceding check succeed before the fetches are made to fail.
  const release = later.sandbox.holdRequest('POST /subscriptions');
  later.sandbox.loseResponse('POST /subscriptions');
  const lostPurchase = later.membership.subscribe(TRIAL);
  await waitFor(() => expect(later.getRequests()).toContain(JOIN));
  later.sandbox.loseResponse('GET /subscriptions/current', 2);
  release();
  await expect(lostPurchase).rejects.toThrow();
  await later.membership.subscribe(TRIAL);
  // Both lost replies are used up by the one check after the purchase. The second `subscribe` then
  // finds the membership in its first fetch and buys nothing.
  expect(later.getRequests()).toEqual([FETCH, JOIN, FETCH, FETCH]);
});

test('`subscribe` sends no purchase if the shopper has joined on another device', async () => {
  const { getRequests, express, membership } = await open({ membership: 'year' });
  // Locally the shopper seems able to join, although the server has a yearly membership. The
  // forced fetch in `createSubscription` notices it.
  express.userCurrentSubscription = { subscription: null, eligible_for_trial: true, was_express_member: false };
  await membership.subscribe(TRIAL);
  expect([express.getMembershipStatus(), getRequests()]).toEqual(['MEMBERSHIP', [FETCH]]);
});

test('`subscribe` works if the server doesn’t know the shopper yet', async () => {
  const { express, membership, sandbox } = await open();
  // A rejected check doesn't stop the purchase; any other failure, such as a lost connection,
  // would.
  sandbox.fail('GET /subscriptions/current', 404);
  await membership.subscribe(TRIAL);
  expect(express.getMembershipStatus()).toBe('TRIAL');
});

test('`redeemGiftCard` recovers a lost response', async () => {
  const { membership, sandbox } = await open();
  sandbox.loseResponse('POST /subscriptions/redeem_gift_card');
  expect((await membership.redeemGiftCard('GIFT-0001')).subscription?.subscription_plan.polytype).toBe('coupon');
  // The shopper has a membership by now, but a used code must still be refused.
  await expect(membership.redeemGiftCard('GIFT-0001')).rejects.toThrow();
});

// In the second row the stored state has no end date, but the server's has one. Judged by the
// changed end date alone, the wrong code would seem to have worked.
test.each([
  ['is unknown', undefined],
  ['was started on another device', { subscription: null, eligible_for_trial: true, was_express_member: false }],
])('an invalid gift card is rejected, even if the membership %s', async (_, current) => {
  const { express, membership } = await open({ membership: 'year' });
  express.userCurrentSubscription = current;
  await expect(membership.redeemGiftCard('WRONG')).rejects.toThrow();
});

test('a rejected purchase has the server’s error code, and the next one is sent', async () => {
  const { getRequests, membership } = await open({ membership: 'former' });
  await expect(membership.subscribe(TRIAL)).rejects.toMatchObject({ error: 1002 });
  await membership.subscribe({ ...TRIAL, subscription_plan_id: 2 });
  // The rejection is final, so no recovery fetch follows the first purchase. The last fetch
  // belongs to the successful one.
  expect(getRequests()).toEqual([FETCH, JOIN, FETCH, JOIN, FETCH]);
});

test.each([
  ['never', 'trial'],
  ['trial', 'trial'],
  ['former', 'yearly'],
  ['year', 'yearly'],
  ['month', 'monthly'],
  ['coupon', undefined],
] as const)('`getAdList` for the membership "%s" returns the benefits of the %s plan', async (membership, list) => {
  // `membership` is the row's value here, so the `Membership` instance is reached through `shop`.
  const { services, ...shop } = await open({ membership });
  const { valuePropositions } = shop.membership.settings.ad;
  expect(await getAdList(services)).toEqual(list ? valuePropositions[list] : []);
});

test('`toggleReminder` inverts the setting', async () => {
  const { express, membership } = await open({ membership: 'trial' });
  const isOn = () => Boolean(express.userCurrentSubscription?.subscription?.send_reminder_on);
  expect(isOn()).toBe(true);
  await membership.toggleReminder();
  expect(isOn()).toBe(false);
  await membership.toggleReminder();
  expect(isOn()).toBe(true);
});

test('a placement is closed for one shopping mode only; a login resets the membership', async () => {
  const { express, services } = await open();
  expect(express.shouldShowDynamicPlacement('sidecart')).toBe(true);
  express.acknowledgePlacement('sidecart');
  expect(express.shouldShowDynamicPlacement('sidecart')).toBe(false);
  // The storage key starts with the mode: closing under “pickup::tlExpressSideCartAcknowledged”
  // leaves the “delivery::” key unset.
  await services.auth.setIntent('delivery');
  expect(express.shouldShowDynamicPlacement('sidecart')).toBe(true);

  express.isTlExpressOptedIn = true;
  services.rootScope.broadcast('auth', 'userLoggedIn');
  expect([express.userCurrentSubscription, express.isTlExpressOptedIn]).toEqual([undefined, false]);
});

test('a response for the previous shopper is ignored after a login', async () => {
  const { express, membership, sandbox, services } = await open({ membership: 'year' });
  const release = sandbox.holdRequest('GET /subscriptions/current');
  const late = membership.getCurrentSubscription(true);
  // The login clears `pendingFetch`, so the held request no longer counts as the latest. Its
  // promise still resolves, but the previous shopper's membership isn't stored.
  services.rootScope.broadcast('auth', 'userLoggedIn');
  release();
  await late;
  expect(express.userCurrentSubscription).toBeUndefined();
});
