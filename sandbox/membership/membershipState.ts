import dayjs from 'dayjs';
import type { ExpressCurrentSubscription } from '../../app/shared/records/membership';
import type { PaymentInstrument } from '../../app/shared/records/payment';
import { type MembershipPlan, membershipPlans } from '../data/plans';
import { now } from '../orders/orderProgress';
import { API_DATE } from '../products/adWeek';
import { HttpError, memoizeByOwner, nextId, notFound, type Shopper, type World } from '../world';

/** The reminder is sent 3 days before the end. Cancelling is refunded in the first 15 days. */
const [REMINDER_DAYS, REFUND_DAYS] = [3, 15];

interface Membership {
  id: number;
  plan: MembershipPlan;
  /** Next plan, if the membership renews. */
  next: MembershipPlan;
  began: number;
  ends: number;
  renews: boolean;
  isReminded: boolean;
  card: Pick<PaymentInstrument, 'ext_id' | 'ext_payer_id'>;
}

const PLAN_IDS = { trial: 1, year: 2, month: 3, coupon: 2 } as const;
/** Plan of the current membership; "former": cancelled. */
export type MembershipState = keyof typeof PLAN_IDS | 'never' | 'former';

const stateOf = memoizeByOwner((_: Shopper): { member?: Membership; wasMember: boolean } => ({ wasMember: false }));

export function findPlan(id: number) {
  const plan = membershipPlans.find((one) => one.id === id);
  if (!plan) throw notFound('Plan');
  return plan;
}

const addDays = (time: number, days: number) => dayjs(time).add(days, 'day').valueOf();

/** Returns the current membership, after renewals and expiry up to now. */
export function getMembership(world: World, shopper: Shopper) {
  const state = stateOf(shopper);
  for (let { member } = state; member && member.ends <= now(world); member = state.member) {
    const { ends, next, renews } = member;
    state.member = renews ? { ...member, plan: next, began: ends, ends: addDays(ends, next.days) } : undefined;
  }
  return state.member;
}

export function currentSubscription(world: World, shopper: Shopper): ExpressCurrentSubscription {
  const member = getMembership(world, shopper);
  const { wasMember: was_express_member } = stateOf(shopper);
  if (!member) return { subscription: null, eligible_for_trial: !was_express_member, was_express_member };
  const { id, plan, next, began, ends, renews, isReminded, card } = member;
  const subscription = {
    id,
    end_date: dayjs(ends).format(API_DATE),
    autorenew: renews,
    send_reminder_on: isReminded ? dayjs(addDays(ends, -REMINDER_DAYS)).format(API_DATE) : null,
    ext_instrument_id: card.ext_id ?? '',
    ext_payer_id: card.ext_payer_id ?? '',
    refund_eligible: plan.polytype === 'paid' && now(world) < addDays(began, REFUND_DAYS),
    subscription_plan: plan,
    next_subscription_plan: renews ? next : null,
  };
  return { subscription, eligible_for_trial: false, was_express_member };
}

export function startMembership(world: World, shopper: Shopper, plan: MembershipPlan, card: Membership['card'] = {}) {
  const began = now(world);
  const isTrial = plan.polytype === 'trial';
  const next = isTrial || plan.polytype === 'coupon' ? findPlan(PLAN_IDS.year) : plan;
  const ends = addDays(began, plan.days);
  linkAccount(shopper);
  // Renewal needs a payment card.
  const renews = Boolean(card.ext_id);
  Object.assign(stateOf(shopper), {
    member: { id: nextId(), plan, next, began, ends, renews, isReminded: isTrial, card },
    wasMember: true,
  });
}

/** A trial runs until its end, a paid membership ends immediately. */
export function cancelMembership(world: World, shopper: Shopper) {
  const member = getMembership(world, shopper);
  if (member?.plan.polytype === 'coupon')
    throw new HttpError(400, 40010, 'A membership from a gift card ends by itself.');
  if (member?.plan.polytype === 'trial') member.renews = false;
  else stateOf(shopper).member = undefined;
}

const usedCodes = memoizeByOwner((_: World) => new Set<string>());

/** Adds a year to the current membership, or starts one. Each code is valid once. */
export function redeemGiftCard(world: World, shopper: Shopper, code: string) {
  if (!/^GIFT-\d{4}$/.test(code) || usedCodes(world).has(code))
    throw new HttpError(400, 40010, 'This gift card is invalid.');
  usedCodes(world).add(code);
  const before = getMembership(world, shopper);
  startMembership(world, shopper, { ...findPlan(PLAN_IDS.coupon), polytype: 'coupon' }, before?.card);
  const member = getMembership(world, shopper);
  if (before && member) member.ends = addDays(before.ends, member.plan.days);
}

/** Links the account with Trellisco. */
export function linkAccount(shopper: Shopper) {
  shopper.user = { ...shopper.user, tl_linked: true, tl_user_id: `tl-${shopper.user.id}` };
  return shopper.user;
}

/** Sets the membership of a test shopper. */
export function setMembership(world: World, shopper: Shopper, kind: MembershipState) {
  linkAccount(shopper);
  Object.assign(stateOf(shopper), { member: undefined, wasMember: false });
  if (kind === 'never') return;
  const plan = findPlan(PLAN_IDS[kind === 'former' ? 'year' : kind]);
  startMembership(world, shopper, kind === 'coupon' ? { ...plan, polytype: 'coupon' } : plan, { ext_id: 'card_visa' });
  if (kind === 'former') cancelMembership(world, shopper);
}
