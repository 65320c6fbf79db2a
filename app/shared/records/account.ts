import type { Id } from './common';
import type { Decimal } from './money';
import type { UserAddress } from './user';

/** Money that the shop owes a shopper. */
export interface Credit {
  remaining: Decimal;
  timestamp: string;
  customer_note: string;
}

/** Both are absent when the shopper has no card. */
export interface EbtCard {
  card_last_four?: string;
  instrument_id?: string;
}

/** A card that the server keeps for the next order. */
export interface PaymentInstrument {
  id?: Id;
  ext_id?: string;
  last_four_digits?: string;
  name?: string;
  provider?: string;
  source?: string;
  exp_month?: number | string;
  exp_year?: number | string;
  [field: string]: unknown;
}

export interface AddressValidation {
  is_valid: boolean;
  suggestions: UserAddress[];
}

/** The loyalty card as a pass for the phone's wallet. */
export interface LoyaltyPass {
  url: string;
}

export interface LoyaltyTransactionsReply {
  total_count: number;
  transactions: { transaction_time: string; location: string; amount: string; [column: string]: unknown }[];
}
