/*
 * Keeps the membership of each shopper and works out its current state on demand. No timer runs:
 * `getMembership` carries out overdue renewals and expiry when it is called, so other functions
 * read the membership through it and not directly from `stateOf`. `startMembership` replaces
 * whatever membership is stored, and gift cards and test shoppers are built on top of it. Times
 * are milliseconds on the clock of the world, read with `now(world)`.
 */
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
  nextPlan: MembershipPlan;
  /**
   * Start of the current period, not of the first one: a renewal moves it to the previous end.
   */
  startTime: number;
  /**
   * The first moment without membership, since a membership whose `endTime` equals the current
   * time has ended.
   */
  endTime: number;
  renews: boolean;
  hasReminder: boolean;
  card: Pick<PaymentInstrument, 'ext_id' | 'ext_payer_id'>;
}

/**
 * A coupon shares id 2 with the yearly plan, because a gift card is worth a year. The two differ
 * only in the `polytype` that is set when the membership starts.
 */
const PLAN_IDS = { trial: 1, year: 2, month: 3, coupon: 2 } as const;
/** Plan of the current membership; "former": cancelled. */
export type MembershipState = keyof typeof PLAN_IDS | 'never' | 'former';

/**
 * Callers write to the returned object, so repeated calls for one shopper have to return the same
 * one.
 */
const stateOf = memoizeByOwner((_: Shopper): { membership?: Membership; wasMemberBefore: boolean } => ({
  wasMemberBefore: false,
}));

export function findPlan(id: number) {
  const plan = membershipPlans.find((one) => one.id === id);
  if (!plan) throw notFound('Plan');
  return plan;
}

const addDays = (time: number, days: number) => dayjs(time).add(days, 'day').valueOf();

/** Returns the current membership, after renewals and expiry up to now. */
export function getMembership(world: World, shopper: Shopper) {
  const state = stateOf(shopper);
  // Each pass handles one period. With a plan of 30 days that is first read after 70 days, the end
  // moves from 30 to 60 to 90, and the loop stops there. Plans need a positive number of days, or
  // it would never stop.
  for (let { membership } = state; membership && membership.endTime <= now(world); membership = state.membership) {
    const { endTime, nextPlan, renews } = membership;
    // The new period starts at the old end, not now, so no days are lost or gained when nobody
    // asked for a while. It is a new object, so a reference from before the renewal is out of
    // date.
    state.membership = renews
      ? { ...membership, plan: nextPlan, startTime: endTime, endTime: addDays(endTime, nextPlan.days) }
      : undefined;
  }
  return state.membership;
}

export function currentSubscription(world: World, shopper: Shopper): ExpressCurrentSubscription {
  const membership = getMembership(world, shopper);
  const { wasMemberBefore: was_express_member } = stateOf(shopper);
  if (!membership) return { subscription: null, eligible_for_trial: !was_express_member, was_express_member };
  const { id, plan, nextPlan, startTime, endTime, renews, hasReminder, card } = membership;
  // The reminder date is 3 days before the end. A refund needs a paid plan and less than 15 full
  // days since the start of the period: after 14 days it is possible, after exactly 15 no longer.
  const subscription = {
    id,
    end_date: dayjs(endTime).format(API_DATE),
    autorenew: renews,
    send_reminder_on: hasReminder ? dayjs(addDays(endTime, -REMINDER_DAYS)).format(API_DATE) : null,
    ext_instrument_id: card.ext_id ?? '',
    ext_payer_id: card.ext_payer_id ?? '',
    refund_eligible: plan.polytype === 'paid' && now(world) < addDays(startTime, REFUND_DAYS),
    subscription_plan: plan,
    next_subscription_plan: renews ? nextPlan : null,
  };
  return { subscription, eligible_for_trial: false, was_express_member };
}

export function startMembership(world: World, shopper: Shopper, plan: MembershipPlan, card: Membership['card'] = {}) {
  const startTime = now(world);
  const isTrial = plan.polytype === 'trial';
  // A trial or a coupon continues with the yearly plan, while a paid plan renews as itself.
  const nextPlan = isTrial || plan.polytype === 'coupon' ? findPlan(PLAN_IDS.year) : plan;
  const endTime = addDays(startTime, plan.days);
  linkAccount(shopper);
  // Renewal needs a payment card.
  const renews = Boolean(card.ext_id);
  Object.assign(stateOf(shopper), {
    membership: { id: nextId(), plan, nextPlan, startTime, endTime, renews, hasReminder: isTrial, card },
    wasMemberBefore: true,
  });
}

/** A trial runs until its end, a paid membership ends immediately. */
export function cancelMembership(world: World, shopper: Shopper) {
  // Brings the state up to date first, so a trial that has already renewed is treated as the paid
  // membership it has become. Without a membership, cancelling changes nothing.
  const membership = getMembership(world, shopper);
  if (membership?.plan.polytype === 'coupon')
    throw new HttpError(400, 40010, 'A membership from a gift card ends by itself.');
  if (membership?.plan.polytype === 'trial') membership.renews = false;
  else stateOf(shopper).membership = undefined;
}

/**
 * Kept per world, so a code that one shopper has used is invalid for the others too.
 */
const usedCodes = memoizeByOwner((_: World) => new Set<string>());

/** Adds a year to the current membership, or starts one. Each code is valid once. */
export function redeemGiftCard(world: World, shopper: Shopper, code: string) {
  if (!/^GIFT-\d{4}$/.test(code) || usedCodes(world).has(code))
    throw new HttpError(400, 40010, 'This gift card is invalid.');
  usedCodes(world).add(code);
  // Must be read before `startMembership`, which replaces the stored membership. The old object
  // itself isn't changed, so its `endTime` can still be used below.
  const before = getMembership(world, shopper);
  // The plan is copied, as setting `polytype` on the shared one would turn the yearly plan into a
  // coupon for everybody. The earlier card is passed on, so that a membership which could renew
  // still can.
  startMembership(world, shopper, { ...findPlan(PLAN_IDS.coupon), polytype: 'coupon' }, before?.card);
  const membership = getMembership(world, shopper);
  // Adds the days to the old end instead of today. With 100 days left and a plan of 365, the
  // membership ends in 465 days.
  if (before && membership) membership.endTime = addDays(before.endTime, membership.plan.days);
}

/** Links the account with Trellisco. */
export function linkAccount(shopper: Shopper) {
  // Linking twice gives the same result, because `tl_user_id` derives from the unchanged `id`: 7
  // becomes "tl-7".
  shopper.user = { ...shopper.user, tl_linked: true, tl_user_id: `tl-${shopper.user.id}` };
  return shopper.user;
}

/** Sets the membership of a test shopper. */
export function setMembership(world: World, shopper: Shopper, kind: MembershipState) {
  linkAccount(shopper);
  // Clears what an earlier call may have left, so that "never" really is eligible for a trial.
  Object.assign(stateOf(shopper), { membership: undefined, wasMemberBefore: false });
  if (kind === 'never') return;
  // "former" begins with the yearly plan because cancelling a paid plan ends it immediately,
  // whereas a trial would go on. `wasMemberBefore` stays true afterwards.
  const plan = findPlan(PLAN_IDS[kind === 'former' ? 'year' : kind]);
  startMembership(world, shopper, kind === 'coupon' ? { ...plan, polytype: 'coupon' } : plan, { ext_id: 'card_visa' });
  if (kind === 'former') cancelMembership(world, shopper);
}
