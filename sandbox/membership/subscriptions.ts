/*
 * Sells, gives away and redeems the retailer's own subscriptions, which are separate from the
 * membership. Buying, redeeming a code and ordering a subscription product all end in
 * `startSubscription`, which writes both the shopper's list and `user.subscription`. Gift codes
 * live in one map per world: giving adds a code, redeeming removes it.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { EnterpriseSubscription, StoreSubscription } from '../../app/shared/records/subscription';
import { chargeCard } from '../payment/wallet';
import { API_DATE } from '../products/adWeek';
import { findCatalogProduct } from '../products/assortment';
import {
  HttpError,
  memoizeByOwner,
  nextId,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';

/**
 * Has a name of its own because the preset gift codes refer to it as well.
 */
const yearlyPlan: StoreSubscription = { id: 1, name: 'Dunmore Delivery, one year', days: 365, price: 49, status: true };
const plans: StoreSubscription[] = [
  yearlyPlan,
  { id: 2, name: 'Dunmore Delivery, three months', days: 90, price: 15, status: true },
];

/**
 * New subscriptions are appended, so the list runs from the oldest to the newest.
 */
const subscriptionsOf = memoizeByOwner((_: Shopper): EnterpriseSubscription[] => []);

/** Plans by gift code. Each code is valid once. */
const giftCodes = memoizeByOwner(
  (_: World) =>
    new Map([
      ['FRESH2027', yearlyPlan],
      ['HARVEST', yearlyPlan],
    ]),
);

/**
 * Doesn't check for an existing subscription. Buying and redeeming call `requireNoSubscription`
 * first, while ordered products start theirs without that check.
 */
function startSubscription(shopper: Shopper, plan: StoreSubscription) {
  // One value for all dates, so `expiry` lies exactly `plan.days` after `created`.
  const now = dayjs();
  const subscription = {
    id: nextId(),
    name: plan.name,
    expiry: now.add(plan.days, 'day').format(API_DATE),
    user_id: shopper.user.id,
    enterprise_subscription_id: plan.id,
    status: true,
    created: now.format('YYYY-MM-DDTHH:mm:ss'),
    modified: now.format('YYYY-MM-DDTHH:mm:ss'),
  };
  subscriptionsOf(shopper).push(subscription);
  // This is the field that `requireNoSubscription` looks at, so leaving it out would let a shopper
  // subscribe twice.
  shopper.user = { ...shopper.user, subscription: { name: plan.name, end_date: subscription.expiry } };
  return subscription;
}

function requireNoSubscription({ user }: Shopper) {
  if (user.subscription) throw new HttpError(400, 40010, 'You have a subscription already.');
}

/**
 * Looks a code up without using it. Codes have to be stored in capitals, because the input is
 * converted before the lookup: "harvest" finds "HARVEST".
 */
export function findGift(world: World, code: string) {
  const plan = giftCodes(world).get(code.toUpperCase());
  if (!plan) throw new HttpError(400, 40010, 'The code provided is invalid');
  return plan;
}

export function redeemGiftCode(world: World, shopper: Shopper, code: string) {
  // Comes before the code is deleted, so a shopper who can't use it doesn't lose it.
  requireNoSubscription(shopper);
  const plan = findGift(world, code);
  // Needs the same conversion to capitals as the lookup, or a code typed in small letters would
  // stay valid.
  giftCodes(world).delete(code.toUpperCase());
  return startSubscription(shopper, plan);
}

/** Starts the subscriptions among the ordered products. */
export function startOrderedSubscriptions(shopper: Shopper, products: readonly { id: number }[]) {
  for (const { id } of products) {
    const product = findCatalogProduct(id);
    // Skips products that the catalog doesn't know as well as those of other departments.
    if (product?.department.kind !== 'subscription') continue;
    // The length is read from the product name: with "Year" in it, capital letter included, it is
    // 365 days, otherwise 90. The price turns from cents into whole units, 4900 into 49. `id` is
    // that of the product, not one of `plans`.
    startSubscription(shopper, {
      id,
      name: product.name,
      days: /Year/.test(product.name) ? 365 : 90,
      price: product.price.cents / 100,
    });
  }
}

/**
 * The loose object keeps unknown fields, so the details of the card reach `chargeCard` in full.
 */
const payment = { payment_instrument: v.looseObject({}) };
const giftBody = v.object({
  ...payment,
  email: v.pipe(v.string(), v.email('Please enter a valid email address.')),
  message: v.pipe(v.string(), v.maxLength(250)),
  date: v.pipe(v.string(), v.isoDate()),
});

/** The retailer's own subscriptions, which can be bought, given as a gift, and redeemed. */
export const subscriptions: RouteModule = (app, world) => {
  // Compares as text because route parameters are text: "1" finds the first plan, "01" finds none.
  const findPlan = (id: string) => {
    const plan = plans.find((one) => String(one.id) === id);
    if (!plan) throw notFound('Subscription');
    return plan;
  };
  app.get('/enterprise_subscriptions', (context) => context.json({ items: plans, item_count: plans.length }));
  app.post('/enterprise_subscriptions/:id/buy', async (context) => {
    const shopper = requireRegistered(context);
    const plan = findPlan(context.req.param('id'));
    const { payment_instrument } = await parseJsonBody(context, v.object(payment));
    // Comes before the charge, so a shopper who already has a subscription doesn't pay for a
    // second one.
    requireNoSubscription(shopper);
    chargeCard(world, shopper, payment_instrument);
    return context.json(startSubscription(shopper, plan));
  });
  // The giver may have a subscription, since this one goes to somebody else. The check happens
  // when the code is redeemed.
  app.post('/enterprise_subscriptions/:id/gift', async (context) => {
    const shopper = requireRegistered(context);
    const plan = findPlan(context.req.param('id'));
    const { date, email, message, payment_instrument } = await parseJsonBody(context, giftBody);
    chargeCard(world, shopper, payment_instrument);
    const code = `GIFT${nextId()}`;
    // Stored in the same map as the preset codes, so `findGift` and `redeemGiftCode` treat both
    // alike.
    giftCodes(world).set(code, plan);
    // Sent immediately, not on the selected date.
    world.mails.push({
      to: email,
      title: `A present for ${dayjs(date).format('MMMM D')}: ${plan.name}`,
      text: message || 'Somebody thinks of you.',
      link: { url: `${world.shopUrl}/account/subscription?subscription_code=${code}`, label: 'Redeem it' },
    });
    // The code isn't part of the answer. It reaches the recipient through the mail alone, whose
    // default text also replaces an empty message.
    return context.json({});
  });

  app.get('/user/enterprise_subscriptions', (context) => {
    const items = subscriptionsOf(context.var.shopper);
    return context.json({ items, item_count: items.length });
  });
  app.post('/user/enterprise_subscriptions', async (context) => {
    const { enterprise_subscription_code: code } = await parseJsonBody(
      context,
      v.object({ enterprise_subscription_code: v.string() }),
    );
    return context.json(redeemGiftCode(world, requireRegistered(context), code));
  });
};
