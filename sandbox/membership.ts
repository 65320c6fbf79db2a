/*
 * Answers the requests about memberships, store subscriptions and account linking from memory.
 * Each shopper has one membership record, which `join` fills, the update route edits and `current`
 * turns into the reply. Store subscriptions and the account link are written to `shopper.user`
 * instead. Request bodies are parsed by schemas before their fields are used, and refusals are
 * thrown as errors.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { ExpressCurrentSubscription } from '../app/shared/records/membership';
import { type MembershipPlan, membershipPlans, storePlans } from './data/plans';
import { API_DATE } from './goods/weeks';
import { type Area, bodyOf, kept, nextId, notFound, Refusal, registered, type Shopper } from './world';

/**
 * Anchored at both ends, so `GIFT-1234` passes but `GIFT-12345` and `gift-1234` do not.
 */
const GIFT_CARD = /^GIFT-\d{4}$/;
/** Sent to every phone. */
const CODE = '123456';

interface Member {
  id: number;
  plan: MembershipPlan;
  /**
   * The plan that follows the present one; unset when no change is planned.
   */
  next?: MembershipPlan;
  end_date: string;
  autorenew: boolean;
  send_reminder_on: string | null;
  ext_instrument_id: string;
  ext_payer_id: string;
}

/**
 * The routes change the returned object in place, so the same shopper must get the same object
 * each time. `wasMember` outlives `member`, which is cleared on cancelling.
 */
const membershipOf = kept((_: Shopper): { member?: Member; wasMember: boolean } => ({ wasMember: false }));

/**
 * Throws instead of returning `undefined`, so callers can use the plan unchecked. An id that
 * became `NaN` equals no plan and ends here too.
 */
const planOf = (id: number) => {
  const plan = membershipPlans.find((one) => one.id === id);
  if (!plan) throw notFound('Plan');
  return plan;
};

/**
 * Accepts 2 as well as "2" and gives a number, because plans are compared with `===`.
 */
const id = v.pipe(v.union([v.number(), v.string()]), v.transform(Number));
const text = v.nullish(v.string(), '');
const joinBody = v.object({ subscription_plan_id: v.optional(id, 1), ext_id: text, ext_payer_id: text });
/**
 * Every field is optional; the update route leaves alone what the body omits.
 */
const changeBody = v.object({
  cancel: v.optional(v.boolean()),
  autorenew: v.optional(v.boolean()),
  send_reminder_email: v.optional(v.union([v.boolean(), v.string()])),
  next_subscription_plan_id: v.nullish(id),
  ext_id: v.nullish(v.string()),
  ext_payer_id: v.nullish(v.string()),
});

/** The maker's membership, the retailer's subscriptions, and the link to an account with the maker. */
export const membership: Area = (app) => {
  // The trial is open only to shoppers who never joined: after a cancelled membership `member` is
  // gone, but `wasMember` still rules it out.
  const current = (shopper: Shopper): ExpressCurrentSubscription => {
    const { member, wasMember } = membershipOf(shopper);
    const subscription = member && {
      ...member,
      refund_eligible: member.plan.polytype === 'paid',
      subscription_plan: member.plan,
      next_subscription_plan: member.next ?? null,
    };
    return {
      subscription: subscription ?? null,
      eligible_for_trial: !member && !wasMember,
      was_express_member: wasMember,
    };
  };
  // Replaces any membership the shopper has, with an end date counted from today. A trial is
  // followed by plan 2; other plans get no successor. Should that plan be missing, `planOf` throws
  // before anything is stored.
  const join = (shopper: Shopper, plan: MembershipPlan, card: { ext_id: string; ext_payer_id: string }) => {
    const membership = membershipOf(shopper);
    membership.member = {
      id: nextId(),
      plan,
      next: plan.polytype === 'trial' ? planOf(2) : undefined,
      end_date: dayjs().add(plan.days, 'day').format(API_DATE),
      autorenew: true,
      send_reminder_on: null,
      ext_instrument_id: card.ext_id,
      ext_payer_id: card.ext_payer_id,
    };
    membership.wasMember = true;
    return current(shopper);
  };

  app.get('/subscriptions/eligible_subscription_plans', (context) => {
    const { eligible_for_trial } = current(context.var.shopper);
    // Drops trial plans for shoppers who can't have one; the others stay.
    const plans = membershipPlans.filter(({ polytype }) => polytype !== 'trial' || eligible_for_trial);
    return context.json({ subscription_plans: plans });
  });
  app.get('/subscriptions/current', (context) => context.json(current(context.var.shopper)));
  app.post('/subscriptions', async (context) => {
    const shopper = registered(context);
    const { subscription_plan_id, ...card } = await bodyOf(context, joinBody);
    const plan = planOf(subscription_plan_id);
    // Checked before `join`, which sets `wasMember` and so would make any shopper ineligible.
    if (plan.polytype === 'trial' && !current(shopper).eligible_for_trial)
      throw new Refusal(400, 1002, 'You have had your free trial already.');
    return context.json(join(shopper, plan, card));
  });
  app.put('/subscriptions', async (context) => {
    const shopper = registered(context);
    const { member } = membershipOf(shopper);
    if (!member) throw notFound('Membership');
    const body = await bodyOf(context, changeBody);
    // `member` still refers to the removed object, so other changes in the same request don't show
    // in the reply.
    if (body.cancel) membershipOf(shopper).member = undefined;
    if (body.autorenew !== undefined) member.autorenew = body.autorenew;
    // The flag may be a boolean or a string: `true` and "true" set the reminder 7 days before the
    // end date, anything else clears it. The date is computed once and does not follow a later
    // change of the end date.
    if (body.send_reminder_email !== undefined)
      member.send_reminder_on =
        String(body.send_reminder_email) === 'true' ? dayjs(member.end_date).subtract(7, 'day').format(API_DATE) : null;
    if (body.next_subscription_plan_id) member.next = planOf(body.next_subscription_plan_id);
    if (body.ext_id) member.ext_instrument_id = body.ext_id;
    if (body.ext_payer_id) member.ext_payer_id = body.ext_payer_id;
    return context.json(current(shopper));
  });
  app.post('/subscriptions/redeem_gift_card', async (context) => {
    const shopper = registered(context);
    const { gift_card_token } = await bodyOf(context, v.object({ gift_card_token: v.string() }));
    if (!GIFT_CARD.test(gift_card_token)) throw new Refusal(400, 40010, 'This gift card is invalid.');
    // A copy of plan 2, so the shared plan list stays unchanged. The type "coupon" makes the
    // membership neither refundable, as "paid" would, nor followed by another plan, as "trial"
    // would.
    return context.json(join(shopper, { ...planOf(2), polytype: 'coupon' }, { ext_id: '', ext_payer_id: '' }));
  });

  app.get('/enterprise_subscriptions', (context) => context.json({ items: storePlans, item_count: storePlans.length }));
  // The path pattern admits only `buy` and `gift`. Route parameters are strings, hence the
  // conversion of the plan id before comparing.
  app.post('/enterprise_subscriptions/:id/:way{buy|gift}', async (context) => {
    const shopper = registered(context);
    const plan = storePlans.find((one) => String(one.id) === context.req.param('id'));
    if (!plan) throw notFound('Subscription');
    await bodyOf(context, v.looseObject({ payment_instrument: v.looseObject({}), email: v.optional(v.string()) }));
    // Only buying gives the shopper the subscription; a gift leaves their own account as it is.
    if (context.req.param('way') === 'buy')
      shopper.user = {
        ...shopper.user,
        subscription: { name: plan.name, end_date: dayjs().add(plan.days, 'day').format(API_DATE) },
      };
    return context.json({});
  });

  // Puts a new object in `shopper.user` instead of changing the old one. User 7, for example, gets
  // `tl-7`; linking again gives the same result.
  const link = (shopper: Shopper) => {
    shopper.user = { ...shopper.user, tl_linked: true, tl_user_id: `tl-${shopper.user.id}` };
    return shopper.user;
  };
  app.post('/users/verify', (context) => context.json({ status: Boolean(registered(context)) }));
  app.post('/users/verify/confirm', async (context) => {
    const { code } = await bodyOf(context, v.object({ code: v.string() }));
    if (code !== CODE) throw new Refusal(400, 40017, 'This code is not right. Please try again.');
    return context.json(link(registered(context)));
  });
  app.post('/users/services', (context) => context.json(link(registered(context))));
};
