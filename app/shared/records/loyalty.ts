import type { Decimal } from './money';

/** Cards are sent back to the server as a whole, including fields that are not declared here. */
export interface LoyaltyCard {
  /** Twelve digits. */
  card_number: string;
  primary_card?: boolean;
  points_balance?: number;
  /** Points per redemption step, and the value of a step. */
  points_increment?: number;
  earnings_increment?: number;
  /** Currently redeemable amount. */
  previous_points_increment?: number;
  earnings?: number;
  /** Displayed unchanged. */
  expiry_date?: string;
  /** Local time, "2024-03-05T00:00:00". */
  expiry_timestamp?: string;
  /** Used in the barcode instead of the card number. */
  barcode_number?: string;
  /** Image URL. */
  barcode_image?: string;
}

export interface LoyaltyCardsReply {
  loyalty_cards?: LoyaltyCard[] | null;
}

/** Loyalty card for the phone's wallet app. */
export interface LoyaltyPass {
  url: string;
}

export interface LoyaltyTransaction {
  /** Local time, "2024-03-05T15:07:00". */
  transaction_time: string;
  location: string;
  amount: Decimal;
  /** Additional columns of a retailer. */
  [column: string]: unknown;
}

export interface LoyaltyTransactionsReply {
  total_count: number;
  transactions: LoyaltyTransaction[];
}

/** Reward in the cart totals. A plain amount is always visible. */
export type RewardDiscount = Decimal | { amount: Decimal; visible?: boolean };
