import type { Id } from '../../../shared/records/common';
import type { PaymentInstrument } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { Membership, TRIAL_PLAN_ID } from './membership';

/** For who has just ordered: the trial begins with the card of that order. Gives his membership, whatever came of it. */
export async function handleSubscribe({ express, get }: Services, card: PaymentInstrument | null, order_id: Id) {
  const membership = get(Membership);
  const mayTry = express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
  if (mayTry && card?.id)
    await membership
      .subscribe({ order_id, subscription_plan_id: TRIAL_PLAN_ID, credit_card_id: card.id })
      .catch(() => {});
  return membership.getCurrentSubscription().catch(() => null);
}
