/*
 * Checks the two pure rules of the membership: which status a subscription response leads to, and
 * whether a placement may show the offer. The placement cases run against the app's default
 * settings with a few switches turned on.
 */
import { expect, test } from 'vitest';
import type { ExpressCurrentSubscription } from '../../../shared/records/membership';
import { createServices } from '../../../shell/start';
import { isExpressPlacementEnabled, membershipStatusOf } from './rules';

/**
 * Trial eligibility stays true here, so these rows also prove that an existing plan takes
 * precedence over it. Without an argument, `polytype` is undefined, which has to count as a paid
 * membership.
 */
const plan = (polytype?: string) => ({ subscription: { subscription_plan: { polytype } }, eligible_for_trial: true });

test.each([
  [undefined, 'MEMBERSHIP_ELIGIBLE'],
  [{ subscription: null, eligible_for_trial: false }, 'MEMBERSHIP_ELIGIBLE'],
  [{ subscription: null, eligible_for_trial: true }, 'TRIAL_ELIGIBLE'],
  [plan('trial'), 'TRIAL'],
  [plan('coupon'), 'COUPON'],
  [plan('paid'), 'MEMBERSHIP'],
  [plan(), 'MEMBERSHIP'],
])('`toMembershipStatus(%j)` is %s', (current, status) => {
  expect(membershipStatusOf(current as ExpressCurrentSubscription | undefined)).toBe(status);
});

const on = { enabled: true };

test.each([
  ['checkout', { intent: 'delivery' }, true],
  ['checkout', { intent: 'pickup' }, false],
  ['checkout', { intent: 'catering' }, false],
  ['checkout', {}, false],
  ['checkout', { intent: 'delivery', isInEcomLightMode: true }, false],
  ['signin', {}, true],
  ['signin', { isInEcomLightMode: true }, false],
] as const)('the placement "%s" for %j: enabled is %s', (placement, context, isEnabled) => {
  const { tlExpress } = createServices().configConstants;
  // Only delivery at checkout and the sign-in placement are turned on explicitly; the other
  // shopping modes keep their defaults, and the rows expect those to be off.
  const placements = {
    ...tlExpress.placements,
    checkout: { ...tlExpress.placements.checkout, delivery: on },
    signin: on,
  };
  // `context` is spread after `isInEcomLightMode: false`, so that a row can override it.
  const request = {
    placement,
    isInEcomLightMode: false,
    ...context,
    tlExpress: { ...tlExpress, enabled: true, placements },
  };
  expect(isExpressPlacementEnabled(request)).toBe(isEnabled);
  // The same request with the untouched defaults has to be off in each row. Enabling these
  // placements by default would break this line.
  expect(isExpressPlacementEnabled({ ...request, tlExpress })).toBe(false);
});
