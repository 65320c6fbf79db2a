/*
 * Follows up an order with an attempt to join, falling back from a direct trial purchase to the
 * dialog. Errors of either are swallowed, so the caller can't tell from the promise whether the
 * shopper joined; the result is in `Express`.
 */
import type { Id } from '../../../shared/records/common';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { builtInConfig } from '../../../shell/config/builtin/builtin';
import type { Services } from '../../../shell/services';
import { TlExpressModalService } from '../join/tlExpressModalService';
import { Membership } from './membership';
import { isExpressTrialPlan } from './plans';

/**
 * Joins after an order: starts a trial with the order's card if possible, else opens the membership dialog. Resolves
 * once the dialog is closed.
 */
export async function handleSubscribe(services: Services, card: PaymentInstrument | null, order_id: Id) {
  const { express, get } = services;
  const isTrialEligible = express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
  const join = async () => {
    if (!isTrialEligible || !card?.id || !builtInConfig.optionalComponents.includes('Stripe'))
      throw new Error('A card is needed');
    const trial = (await get(Membership).fetchEligibleSubscriptionPlans()).find(isExpressTrialPlan);
    if (!trial) throw new Error('There is no trial');
    await get(Membership).subscribe({ order_id, subscription_plan_id: trial.id, credit_card_id: card.id });
  };
  // Whatever `join` throws, including its own precondition errors, opens the dialog. The second
  // `catch` covers the dialog itself.
  await join()
    .catch(() => get(TlExpressModalService).open(isTrialEligible ? 'FORM' : 'AD', order_id))
    .catch(() => {});
  // Not forced: it sends a request only if the state is still unknown. A successful purchase has
  // already stored its reply.
  await get(Membership).refresh();
}
