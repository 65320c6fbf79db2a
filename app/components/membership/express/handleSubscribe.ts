import type { Id } from '../../../shared/records/common';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { builtInConfig } from '../../../shell/config/builtin/builtin';
import type { Services } from '../../../shell/services';
import { TlExpressModalService } from '../join/tlExpressModalService';
import { Membership, TRIAL_PLAN_ID } from './membership';

/**
 * For who has just ordered: a trial begins with the card of that order, where it can; otherwise he is led to the
 * membership. Settles once that is over.
 */
export async function handleSubscribe(services: Services, card: PaymentInstrument | null, order_id: Id) {
  const { express, get } = services;
  const mayTry = express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
  const join = async () => {
    if (!mayTry || !card?.id || !builtInConfig.optionalComponents.includes('Stripe'))
      throw new Error('A card is needed');
    const subscription_plan_id = TRIAL_PLAN_ID;
    await get(Membership).subscribe({ order_id, subscription_plan_id, credit_card_id: card.id });
  };
  await join()
    .catch(() => get(TlExpressModalService).open(mayTry ? 'FORM' : 'AD'))
    .catch(() => {});
  await get(Membership).refresh();
}
