import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { PaymentInstrument } from '../../../shared/records/payment';

/** Orders may contain only the brand and the last four digits of their card. */
export const isPaidWith = (
  { payment_instruments: [paid] = [] }: Pick<Order, 'payment_instruments'>,
  card?: PaymentInstrument,
) =>
  paid?.ext_id && card?.ext_id
    ? sameId(paid.ext_id, card.ext_id)
    : paid?.provider === card?.provider && paid?.last_four_digits === card?.last_four_digits;
