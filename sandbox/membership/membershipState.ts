import dayjs from 'dayjs';
import type { ExpressCurrentSubscription } from '../../app/shared/records/membership';
import type { PaymentInstrument } from '../../app/shared/records/payment';
import { type MembershipPlan, membershipPlans } from '../data/plans';
import { API_DATE } from '../products/adWeek';
import { now } from '../orders/orderProgress';
import { memoizeByOwner, nextId, notFound, HttpError, type Shopper, type World } from '../world';

/** Days before the end on which a reminder goes out, and from the begin in which money is paid back. */
const [REMINDER, REFUND] = [3, 15];

interface Member {
  id: number;
  plan: MembershipPlan;
  /** What follows at the end, unless it ends then. */
  next: MembershipPlan;
  began: number;
  ends: number;
  renews: boolean;
  isReminded: boolean;
  card: Pick<PaymentInstrument, 'ext_id' | 'ext_payer_id'>;
}

const kinds = { trial: 1, year: 2, month: 3, coupon: 2 } as const;
/** What a shopper is to the membership; "former" has ended his. */
export type MemberKind = keyof typeof kinds | 'never' | 'former';

const stateOf = memoizeByOwner((_: Shopper): { member?: Member; wasMember: boolean } => ({ wasMember: false }));

export function planOf(id: number) {
  const plan = membershipPlans.find((one) => one.id === id);
  if (!plan) throw notFound('Plan');
  return plan;
}

const add = (time: number, days: number) => dayjs(time).add(days, 'day').valueOf();

/** His membership as it is by now: at its end it goes on with the next plan, or not. */
export function memberOf(world: World, shopper: Shopper) {
  const state = stateOf(shopper);
  for (let { member } = state; member && member.ends <= now(world); member = state.member) {
    const { ends, next, renews } = member;
    state.member = renews ? { ...member, plan: next, began: ends, ends: add(ends, next.days) } : undefined;
  }
  return state.member;
}

export function currentSubscription(world: World, shopper: Shopper): ExpressCurrentSubscription {
  const member = memberOf(world, shopper);
  const { wasMember: was_express_member } = stateOf(shopper);
  if (!member) return { subscription: null, eligible_for_trial: !was_express_member, was_express_member };
  const { id, plan, next, began, ends, renews, isReminded, card } = member;
  const subscription = {
    id,
    end_date: dayjs(ends).format(API_DATE),
    autorenew: renews,
    send_reminder_on: isReminded ? dayjs(add(ends, -REMINDER)).format(API_DATE) : null,
    ext_instrument_id: card.ext_id ?? '',
    ext_payer_id: card.ext_payer_id ?? '',
    refund_eligible: plan.polytype === 'paid' && now(world) < add(began, REFUND),
    subscription_plan: plan,
    next_subscription_plan: renews ? next : null,
  };
  return { subscription, eligible_for_trial: false, was_express_member };
}

export function join(world: World, shopper: Shopper, plan: MembershipPlan, card: Member['card'] = {}) {
  const began = now(world);
  const isTrial = plan.polytype === 'trial';
  const next = isTrial || plan.polytype === 'coupon' ? planOf(kinds.year) : plan;
  const ends = add(began, plan.days);
  link(shopper);
  // A gift card alone pays nothing more.
  const renews = Boolean(card.ext_id);
  Object.assign(stateOf(shopper), {
    member: { id: nextId(), plan, next, began, ends, renews, isReminded: isTrial, card },
    wasMember: true,
  });
}

/** A trial runs to its end, anything else stops at once. */
export function cancel(world: World, shopper: Shopper) {
  const member = memberOf(world, shopper);
  if (member?.plan.polytype === 'coupon')
    throw new HttpError(400, 40010, 'A membership from a gift card ends by itself.');
  if (member?.plan.polytype === 'trial') member.renews = false;
  else stateOf(shopper).member = undefined;
}

const usedCodes = memoizeByOwner((_: World) => new Set<string>());

/** Gives a year, from today or from the end of what there is. Each code does so once. */
export function redeemGift(world: World, shopper: Shopper, code: string) {
  if (!/^GIFT-\d{4}$/.test(code) || usedCodes(world).has(code))
    throw new HttpError(400, 40010, 'This gift card is invalid.');
  usedCodes(world).add(code);
  const before = memberOf(world, shopper);
  join(world, shopper, { ...planOf(kinds.coupon), polytype: 'coupon' }, before?.card);
  const member = memberOf(world, shopper);
  if (before && member) member.ends = add(before.ends, member.plan.days);
}

/** His account belongs to one with the maker. */
export function link(shopper: Shopper) {
  shopper.user = { ...shopper.user, tl_linked: true, tl_user_id: `tl-${shopper.user.id}` };
  return shopper.user;
}

/** Makes a shopper what a test needs. */
export function makeMember(world: World, shopper: Shopper, kind: MemberKind) {
  link(shopper);
  Object.assign(stateOf(shopper), { member: undefined, wasMember: false });
  if (kind === 'never') return;
  const plan = planOf(kinds[kind === 'former' ? 'year' : kind]);
  join(world, shopper, kind === 'coupon' ? { ...plan, polytype: 'coupon' } : plan, { ext_id: 'card_visa' });
  if (kind === 'former') cancel(world, shopper);
}
