/*
 * Chooses the texts and benefit lists for a plan from the membership settings. Plans are told
 * apart by `term_length`, and a term other than year or month counts as a trial. `getAdList`
 * starts from the shopper's status instead, and compares plan IDs only for paid memberships.
 */
import type { ExpressSubscriptionPlan } from '../../../shared/records/membership';
import type { Services } from '../../../shell/services';
import { Membership } from './membership';

type Plan = Pick<ExpressSubscriptionPlan, 'term_length'>;

/** Texts of a plan from the settings. */
export function expressPlanTexts({ get }: Services, plan?: Plan | null) {
  const { plans } = get(Membership).settings;
  // A missing plan falls through to the trial texts, so callers without a plan still get a result.
  if (plan?.term_length === 'year') return plans.yearly;
  return plan?.term_length === 'month' ? plans.monthly : plans.trial;
}

export const isExpressTrialPlan = ({ term_length }: Plan) => term_length !== 'year' && term_length !== 'month';

/** "$99" without cents, "$9.99" with two. */
export const formatDollars = ({ config }: Services, amount: number, decimals = 0) =>
  config.currencySymbol + amount.toFixed(decimals);

/** Benefits to list for this shopper. */
export async function getAdList({ express, get }: Services) {
  const membership = get(Membership);
  const { valuePropositions } = membership.settings.ad;
  const status = express.getMembershipStatus();
  // The prefix matches both `TRIAL` and `TRIAL_ELIGIBLE`.
  if (status.startsWith('TRIAL')) return valuePropositions.trial;
  if (status === 'MEMBERSHIP_ELIGIBLE') return valuePropositions.yearly;
  const { id } = express.userCurrentSubscription?.subscription?.subscription_plan ?? {};
  if (status === 'COUPON' || !id) return [];
  // The monthly ID is requested only if the yearly one doesn't match; a plan that matches neither
  // gets an empty list.
  if (id === (await membership.getPlanIds('year'))) return valuePropositions.yearly;
  return id === (await membership.getPlanIds('month')) ? valuePropositions.monthly : [];
}
