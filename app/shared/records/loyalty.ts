import type { Decimal } from './money';

/** The list of cards is written back whole: members that aren't named here stay on them. */
export interface LoyaltyCard {
  /** Twelve digits. */
  card_number: string;
  primary_card?: boolean;
  points_balance?: number;
  /** How many points make one step of redemption, and what a step is worth. */
  points_increment?: number;
  earnings_increment?: number;
  /** What can be redeemed now. */
  previous_points_increment?: number;
  earnings?: number;
  /** Shown as it is. */
  expiry_date?: string;
  /** Local time, "2024-03-05T00:00:00". */
  expiry_timestamp?: string;
  /** In the barcode in place of the card's number. */
  barcode_number?: string;
  /** The address of a picture. */
  barcode_image?: string;
}

export interface LoyaltyCardsReply {
  loyalty_cards?: LoyaltyCard[] | null;
}

/** The loyalty card as a pass for the phone's wallet. */
export interface LoyaltyPass {
  url: string;
}

/** A purchase with the card. */
export interface LoyaltyTransaction {
  /** Local time, "2024-03-05T15:07:00". */
  transaction_time: string;
  location: string;
  amount: Decimal;
  /** Retailers may show more columns. */
  [column: string]: unknown;
}

export interface LoyaltyTransactionsReply {
  total_count: number;
  transactions: LoyaltyTransaction[];
}

/** What a cart's totals say of a reward: an amount alone is shown. */
export type RewardDiscount = Decimal | { amount: Decimal; visible?: boolean };
