/*
 * Turns one field of a transaction into the text that the table and the accordions show.
 */
import dayjs from 'dayjs';
import type { LoyaltyTransaction } from '../../../shared/records/loyalty';
import type { ClientConfig } from '../../../shell/config/config';

export type TransactionField = ClientConfig['loyaltyTransactionFields'][number];

/** Formats a field of a transaction. Only dates need a format. */
export function cellValue(transaction: LoyaltyTransaction, { name, type }: TransactionField, dateFormat: string) {
  const value = transaction[name];
  const time = type === 'date' && value ? dayjs(String(value)) : undefined;
  // A date that can't be parsed appears as it was sent. The check for emptiness runs on the
  // string, so the number 0 gives '0' and not '-'.
  return time?.isValid() ? time.format(dateFormat) : String(value ?? '') || '-';
}
