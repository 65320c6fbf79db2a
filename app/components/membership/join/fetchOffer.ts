/*
 * Gathers what the benefits step needs. The membership is refreshed first, because the status read
 * at the end decides between the trial plan and a default plan.
 */
import type { Services } from '../../../shell/services';
import { Membership, TRIAL_PLAN_ID } from '../express/membership';
import { getAdList } from '../express/plans';

/** Fetches the benefits, the plans and the preselected plan. Without a linked account, returns the general benefits. */
export async function fetchOffer(services: Services, skipRefetch: boolean) {
  const { auth, express, get } = services;
  const membership = get(Membership);
  const { ad, defaultTermLengthToPurchase: term } = membership.settings;
  if (!auth.user?.tl_linked) return { list: ad.valuePropositions.unauthenticated };
  await membership.refresh(!skipRefetch);
  // A failed fetch yields an empty list instead of rejecting, so the plans can still be offered.
  const list = await getAdList(services).catch(() => []);
  const plans = await membership.fetchEligibleSubscriptionPlans().catch(() => undefined);
  // Prefers the configured term, else takes the first plan. Checking `term` first keeps an unset
  // term from matching a plan without `term_length`.
  const defaultPlan = plans?.find(({ term_length }) => term && term_length === term) ?? plans?.[0];
  const planId = express.getMembershipStatus() === 'TRIAL_ELIGIBLE' ? TRIAL_PLAN_ID : defaultPlan?.id;
  return { list, plans, planId };
}
