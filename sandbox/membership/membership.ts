/*
 * Serves the membership routes: the plans on offer, the current subscription, joining, changing or
 * cancelling, and redeeming a gift card. The handlers parse and check a request, charge a card
 * where needed, and leave the stored state to the functions of `membershipState`. Most answers are
 * built anew by `getSubscription` after the change, so the client sees the result of its own
 * request. Checks come before the charge, and the charge before the change, so a rejected card
 * alters no membership.
 */
import * as v from 'valibot';
import { membershipPlans } from '../data/plans';
import { waiveDeliveryFee } from '../orders/orderLines';
import { findOrder } from '../orders/orderRecords';
import { chargeCard } from '../payment/wallet';
import { HttpError, parseJsonBody, type RouteModule, requireRegistered, type Shopper } from '../world';
import {
  cancelMembership,
  currentSubscription,
  findPlan,
  getMembership,
  redeemGiftCard,
  setMembership,
  startMembership,
} from './membershipState';

/**
 * Ids may arrive as numbers or as text, and "2" becomes 2, because later comparisons use `===`.
 * Text that is no number becomes NaN, which equals no id and so ends in a "not found" error.
 */
const id = v.pipe(v.union([v.number(), v.string()]), v.transform(Number));
const text = v.nullish(v.string());
const joinBody = v.object({
  subscription_plan_id: v.optional(id),
  order_id: v.nullish(id),
  ext_id: text,
  ext_payer_id: text,
  credit_card_id: v.nullish(id),
});
const changeBody = v.object({
  subscription_id: id,
  cancel: v.optional(v.boolean()),
  autorenew: v.optional(v.boolean()),
  reason: v.optional(v.string()),
  additional_notes: v.optional(v.string()),
  send_reminder_email: v.optional(v.union([v.boolean(), v.picklist(['true', 'false'])])),
  next_subscription_plan_id: v.nullish(id),
  ext_id: text,
  ext_payer_id: text,
  credit_card_id: v.nullish(id),
});

/** The Trellisco membership. */
export const membership: RouteModule = (app, world) => {
  // With `tlExpress`, some test shoppers have a Trellisco account.
  if (world.config.tlExpress?.enabled)
    for (const [name, kind] of [
      ['emma', 'never'],
      ['olivia', 'year'],
    ] as const) {
      const shopper = world.shoppers.get(name);
      if (shopper) setMembership(world, shopper, kind);
    }
  const getSubscription = (shopper: Shopper) => currentSubscription(world, shopper);

  app.get('/subscriptions/eligible_subscription_plans', (context) => {
    const { eligible_for_trial } = getSubscription(context.var.shopper);
    // A trial is listed only for a shopper who has never been a member.
    const plans = membershipPlans.filter(({ polytype }) => polytype !== 'trial' || eligible_for_trial);
    return context.json({ subscription_plans: plans });
  });
  app.get('/subscriptions/current', (context) => context.json(getSubscription(context.var.shopper)));
  app.post('/subscriptions', async (context) => {
    const shopper = requireRegistered(context);
    const { subscription_plan_id, order_id, credit_card_id, ext_id } = await parseJsonBody(context, joinBody);
    // `getMembership` applies expiry first, so a membership that has run out by now doesn't block
    // joining again.
    if (getMembership(world, shopper)) throw new HttpError(400, 1003, 'You are a member already.');
    const isEligibleForTrial = getSubscription(shopper).eligible_for_trial;
    // Without a selected plan, a shopper who may have a trial gets plan 1 and others get plan 2.
    const plan = findPlan(subscription_plan_id ?? (isEligibleForTrial ? 1 : 2));
    if (plan.polytype === 'trial' && !isEligibleForTrial)
      throw new HttpError(400, 1002, 'You have had your free trial already.');
    // Looked up before the charge, so that a failing lookup costs the shopper nothing.
    const order = order_id ? findOrder(world, shopper, order_id) : undefined;
    const card = chargeCard(world, shopper, { id: credit_card_id ?? undefined, ext_id: ext_id ?? undefined });
    startMembership(world, shopper, plan, card);
    // The order was priced before the shopper joined, so its stored totals are replaced here.
    // Later reads of the order then show the waived fee.
    if (order?.estimated_totals) order.estimated_totals = waiveDeliveryFee(order.estimated_totals);
    return context.json(getSubscription(shopper));
  });
  app.put('/subscriptions', async (context) => {
    const shopper = requireRegistered(context);
    const currentMembership = getMembership(world, shopper);
    const body = await parseJsonBody(context, changeBody);
    // Without a membership the left side is undefined, which differs from any id, so this also
    // covers shoppers who aren't members. Below this line `currentMembership` is certain to exist.
    if (currentMembership?.id !== body.subscription_id) throw new HttpError(404, 40400, 'This membership has ended.');
    const nextPlan = body.next_subscription_plan_id
      ? findPlan(body.next_subscription_plan_id)
      : currentMembership.nextPlan;
    // Checked before anything is written or charged, so a refused plan leaves the membership as it
    // was.
    if (nextPlan.polytype !== 'paid')
      throw new HttpError(400, 40001, 'next_subscription_plan_id: A trial comes first.');
    const { ext_id } = body;
    // A card is charged only if it differs from the stored one. Sending "card_visa" again while
    // "card_visa" is stored keeps the card without a charge.
    const card =
      ext_id && ext_id !== currentMembership.card.ext_id
        ? chargeCard(world, shopper, { ext_id })
        : currentMembership.card;
    // The value may be a boolean or the text "true" or "false". Comparing as text is needed
    // because the text "false" would count as true. An absent value keeps the current setting.
    const hasReminder = String(body.send_reminder_email ?? currentMembership.hasReminder) === 'true';
    // `getMembership` returns the stored object itself, so assigning to it is what saves the
    // changes.
    Object.assign(currentMembership, {
      nextPlan,
      card,
      hasReminder,
      renews: body.autorenew ?? currentMembership.renews,
    });
    // Comes after the assignment, which would otherwise overwrite the `renews: false` that
    // cancelling sets on a trial.
    if (body.cancel) cancelMembership(world, shopper);
    return context.json(getSubscription(shopper));
  });
  app.post('/subscriptions/redeem_gift_card', async (context) => {
    const shopper = requireRegistered(context);
    const { gift_card_token } = await parseJsonBody(context, v.object({ gift_card_token: v.string() }));
    redeemGiftCard(world, shopper, gift_card_token);
    return context.json(getSubscription(shopper));
  });
};
