import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { NewExpressSubscription } from '../../../shared/records/membership';
import { startServices, type Shopper } from '../../../testing';
import { Membership } from './membership';
import { getAdList } from './plans';

async function open(shopper: Shopper = {}) {
  const shop = startServices('/404', {
    profile: 'membership',
    shopper: { signedIn: true, intent: 'pickup', ...shopper },
  });
  const { express, get } = shop.services;
  await waitFor(() => expect(express.hasLoaded).toBe(true));
  const request = vi.spyOn(shop.services.http, 'request');
  /** What the server was asked of memberships since. */
  const asked = () =>
    request.mock.calls.map(([method, path]) => `${method} ${path}`).filter((call) => call.includes('subscriptions'));
  return { ...shop, express, membership: get(Membership), asked };
}

const TRIAL: NewExpressSubscription = { ext_id: 'card_visa', ext_payer_id: 'payer', subscription_plan_id: 1 };
const [ASK, JOIN] = ['GET subscriptions,current', 'POST subscriptions'];

test('who asks while an answer is on its way shares it; who wants a fresh one asks anew', async () => {
  const { asked, express, membership } = await open();
  await membership.getCurrentSubscription();
  expect(asked()).toEqual([]);
  express.userCurrentSubscription = undefined;
  await Promise.all([membership.getCurrentSubscription(), membership.getCurrentSubscription()]);
  expect(asked()).toEqual(['GET subscriptions,current']);
  await Promise.all([membership.getCurrentSubscription(true), membership.getCurrentSubscription(true)]);
  expect(asked()).toHaveLength(3);
});

test('an answer that is older than a change doesn’t undo it', async () => {
  const { express, membership, sandbox } = await open({ membership: 'trial' });
  let answer: (reply: Response) => void = () => {};
  const old = Response.json(express.userCurrentSubscription);
  sandbox.respondWith('GET /subscriptions/current', () => {
    return new Promise((resolve) => {
      answer = resolve;
    });
  });
  const late = membership.getCurrentSubscription(true);
  await membership.toggleReminder(false);
  answer(old);
  await late;
  expect(express.userCurrentSubscription?.subscription?.send_reminder_on).toBeFalsy();
});

test('another plan leaves the card that another device has chosen since', async () => {
  const { express, membership, services } = await open({ membership: 'year' });
  const subscription_id = express.userCurrentSubscription?.subscription?.id;
  await services.http.request('PUT', ['subscriptions'], { body: { subscription_id, ext_id: 'card_master' } });
  await membership.updateMembershipPlan(3);
  expect(express.userCurrentSubscription?.subscription?.ext_instrument_id).toBe('card_master');
});

test('a membership is paid once: two presses, a lost answer, and no connection to ask what has come of it', async () => {
  const { asked, express, membership, sandbox } = await open();
  sandbox.loseResponse('POST /subscriptions');
  const [one, other] = await Promise.all([membership.subscribe(TRIAL), membership.subscribe(TRIAL)]);
  expect(asked()).toEqual([ASK, JOIN, ASK]);
  expect(one.subscription?.id).toBe(other.subscription?.id);
  expect(express.getMembershipStatus()).toBe('TRIAL');

  const later = await open();
  const letThrough = later.sandbox.holdRequest('POST /subscriptions');
  later.sandbox.loseResponse('POST /subscriptions');
  const unanswered = later.membership.subscribe(TRIAL);
  await waitFor(() => expect(later.asked()).toContain(JOIN));
  later.sandbox.loseResponse('GET /subscriptions/current');
  letThrough();
  await expect(unanswered).rejects.toThrow();
  await later.membership.subscribe(TRIAL);
  expect(later.asked()).toEqual([ASK, JOIN, ASK, ASK]);
});

test('who has joined on another device since is a member here too, and pays nothing more', async () => {
  const { asked, express, membership } = await open({ membership: 'year' });
  express.userCurrentSubscription = { subscription: null, eligible_for_trial: true, was_express_member: false };
  await membership.subscribe(TRIAL);
  expect([express.getMembershipStatus(), asked()]).toEqual(['MEMBERSHIP', [ASK]]);
});

test('who isn’t known to the maker can join all the same', async () => {
  const { express, membership, sandbox } = await open();
  sandbox.fail('GET /subscriptions/current', 404);
  await membership.subscribe(TRIAL);
  expect(express.getMembershipStatus()).toBe('TRIAL');
});

test('a gift card whose answer is lost counts', async () => {
  const { membership, sandbox } = await open();
  sandbox.loseResponse('POST /subscriptions/redeem_gift_card');
  expect((await membership.redeemGiftCard('GIFT-0001')).subscription?.subscription_plan.polytype).toBe('coupon');
  await expect(membership.redeemGiftCard('GIFT-0001')).rejects.toThrow();
});

test.each([
  ['is not known yet', undefined],
  ['has begun on another device', { subscription: null, eligible_for_trial: true, was_express_member: false }],
])('a refused gift card is refused, also while the membership %s', async (_, known) => {
  const { express, membership } = await open({ membership: 'year' });
  express.userCurrentSubscription = known;
  await expect(membership.redeemGiftCard('WRONG')).rejects.toThrow();
});

test('a refused purchase says why, and the next one is sent', async () => {
  const { asked, membership } = await open({ membership: 'former' });
  await expect(membership.subscribe(TRIAL)).rejects.toMatchObject({ error: 1002 });
  await membership.subscribe({ ...TRIAL, subscription_plan_id: 2 });
  expect(asked()).toEqual([ASK, JOIN, ASK, JOIN, ASK]);
});

test.each([
  ['never', 'trial'],
  ['trial', 'trial'],
  ['former', 'yearly'],
  ['year', 'yearly'],
  ['month', 'monthly'],
  ['coupon', undefined],
] as const)('who is "%s" to the membership reads what the %s plan gives', async (membership, list) => {
  const { services, ...shop } = await open({ membership });
  const { valuePropositions } = shop.membership.settings.ad;
  expect(await getAdList(services)).toEqual(list ? valuePropositions[list] : []);
});

test('the reminder is turned over, or as it is wanted', async () => {
  const { express, membership } = await open({ membership: 'trial' });
  const isOn = () => Boolean(express.userCurrentSubscription?.subscription?.send_reminder_on);
  expect(isOn()).toBe(true);
  await membership.toggleReminder();
  expect(isOn()).toBe(false);
  await membership.toggleReminder(false);
  expect(isOn()).toBe(false);
});

test('a place that was closed stays closed for that way of shopping alone; another shopper has his own membership', async () => {
  const { express, services } = await open();
  expect(express.shouldShowDynamicPlacement('sidecart')).toBe(true);
  express.acknowledgePlacement('sidecart');
  expect(express.shouldShowDynamicPlacement('sidecart')).toBe(false);
  await services.auth.setIntent('delivery');
  expect(express.shouldShowDynamicPlacement('sidecart')).toBe(true);

  express.isTlExpressOptedIn = true;
  services.rootScope.broadcast('auth', 'userLoggedIn');
  expect([express.userCurrentSubscription, express.isTlExpressOptedIn]).toEqual([undefined, false]);
});
