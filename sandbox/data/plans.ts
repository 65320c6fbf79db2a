/*
 * Builds the membership plans from a short price table, giving each the same description and
 * cancellation reasons.
 */
import type { ExpressSubscriptionPlan } from '../../app/shared/records/membership';

const cancellation_reasons = { 1: 'Too expensive', 2: "I don't order often enough", 3: 'Another reason' };

/** Plans of the Trellisco membership. The first one is the trial. */
const plans: (Omit<ExpressSubscriptionPlan, 'description'> & { days: number })[] = [
  { id: 1, term_length: null, price: 0, polytype: 'trial', name: 'Free trial', days: 14 },
  { id: 2, term_length: 'year', price: 99, polytype: 'paid', name: 'Yearly', days: 365 },
  { id: 3, term_length: 'month', price: 9.99, polytype: 'paid', name: 'Monthly', days: 30 },
];
/**
 * Every plan refers to the same `cancellation_reasons` object, so a change made through one plan
 * shows in all of them.
 */
export const membershipPlans = plans.map((plan) => ({
  ...plan,
  description: 'Free delivery on orders of $35 or more',
  cancellation_reasons,
}));

export type MembershipPlan = (typeof membershipPlans)[number];
