/*
 * Turns the current subscription into the values that the account page displays.
 * `getMembershipDetails` reads the state without changing it and uses `getPlanDetails` for both
 * the current and the next plan. Without a subscription it still returns an object, with
 * `nextPayment` undefined and an empty reminder.
 */
import { formatCurrency } from '../../../shared/kit/currency';
import type { ExpressSubscriptionPlan } from '../../../shared/records/membership';
import type { Services } from '../../../shell/services';
import { formatLongDate, getMembershipEndDate, getMembershipRemainingDays } from '../express/dates';
import { Membership } from '../express/membership';
import { expressPlanTexts } from '../express/plans';
import { texts } from './texts';

/**
 * Only the term is required, so an incomplete plan can get its texts too.
 */
type Plan = Partial<ExpressSubscriptionPlan> & Pick<ExpressSubscriptionPlan, 'term_length'>;

/** Plan with its texts. Fields from the server override the settings. */
export function getPlanDetails(services: Services, plan?: Plan | null) {
  const { minimumOrderAmount: minimumOrder } = services.get(Membership).settings;
  // The order of the spreads decides which value wins. A field that is present in `plan` but
  // `undefined` still replaces the text, whereas a missing plan adds nothing.
  return { ...expressPlanTexts(services, plan), minimumOrder, ...plan };
}
export type PlanDetails = ReturnType<typeof getPlanDetails>;

/**
 * Maps the term of a plan to the key of its text.
 */
const TERMS = { year: 'yearly', month: 'monthly' } as const;

/** Data for the account page of the membership. */
export function getMembershipDetails(services: Services) {
  const { express, lang } = services;
  const { subscription } = express.userCurrentSubscription ?? {};
  const { autorenew, next_subscription_plan: next, send_reminder_on, subscription_plan } = subscription ?? {};
  const status = express.getMembershipStatus();
  const endDate = getMembershipEndDate(services);
  const term = next?.term_length;
  // A term of 'month' becomes 'monthly' and fills in `texts.monthly`. Without a next plan the
  // duration is empty, but the result is then not used, because `nextPayment` stays undefined.
  const nextPlan = lang.templateAsString(texts.trelliscoPlan, { duration: term ? texts[TERMS[term]] : '' });
  // The end of the current period is also the day of the next payment, hence `endDate` as its
  // date.
  const payment = { date: endDate, amount: formatCurrency(next?.price ?? 0), duration: term };
  return {
    subscription,
    isTrial: status === 'TRIAL',
    isCoupon: status === 'COUPON',
    isMember: status === 'MEMBERSHIP',
    /** True if the membership renews or is a gift card. */
    isActive: Boolean(autorenew) || status === 'COUPON',
    endDate,
    remainingDays: getMembershipRemainingDays(services),
    current: getPlanDetails(services, subscription_plan),
    next: getPlanDetails(services, next),
    nextPayment: next && { text: lang.templateAsString(texts.nextPaymentOn, payment), plan: nextPlan },
    reminder: send_reminder_on
      ? lang.templateAsString(texts.reminderSentToYou, { date: formatLongDate(send_reminder_on) })
      : '',
  };
}
export type MembershipDetails = ReturnType<typeof getMembershipDetails>;
