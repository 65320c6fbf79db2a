import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { PaymentInstrument } from '../../../shared/records/payment';

/** Orders don't always say more of their card than the page shows. */
export const isPaidWith = (
  { payment_instruments: [paid] = [] }: Pick<Order, 'payment_instruments'>,
  card?: PaymentInstrument,
) =>
  paid?.ext_id && card?.ext_id
    ? sameId(paid.ext_id, card.ext_id)
    : paid?.provider === card?.provider && paid?.last_four_digits === card?.last_four_digits;
