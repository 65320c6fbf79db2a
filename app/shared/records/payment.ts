import type { Id } from './common';
import type { Decimal } from './money';

/** The ways to pay, as stores offer them and orders name them. */
export const PAYMENT_TYPES = {
  CASH: 'cash',
  CREDIT: 'credit',
  DEBIT: 'debit',
  HOUSE_ACCOUNT: 'house_account',
  PAYPAL: 'paypal',
  AUTH_CAPTURE: 'auth_capture',
  EXTERNAL_AUTH: 'external_auth',
} as const;
export type PaymentType = (typeof PAYMENT_TYPES)[keyof typeof PAYMENT_TYPES];

/** The types that cards are kept for. */
export type CardPaymentType = Extract<PaymentType, 'auth_capture' | 'external_auth'>;

/** What is paid: an order, or the membership. Sent as `service_type`. */
export type PaymentContext = 'checkout' | 'express';

/** A card that the server keeps for the next order. */
export interface PaymentInstrument {
  /** One without an id isn't offered. */
  id?: Id;
  /** The gateway's id of the card, which tells cards apart. */
  ext_id?: string;
  ext_payer_id?: string;
  /** What the shopper calls it. */
  name?: string | null;
  /** "Visa" */
  provider?: string;
  last_four_digits?: string;
  exp_month?: number | string;
  exp_year?: number | string;
  /** The first day of its last month, "2027-03-01". */
  expiry_date?: string;
  holder_name?: string | null;
  postal_code?: string;
  polytype?: 'creditcard';
  /** "trellisco" is kept with the maker and can't be changed here. */
  source?: 'kovra' | 'trellisco';
  /** False for a card that isn't kept. */
  status?: boolean;
  save_on_file?: boolean;
  modified?: string;
  ext_data?: Record<string, unknown>;
}

/** What GET "/user/payment" answers: the cards under the type that was asked for. */
export type PaymentInstrumentsReply = Partial<
  Record<CardPaymentType, { payment_instruments?: PaymentInstrument[] | null }>
>;

export interface GiftCard {
  card_number: string;
  amount: Decimal;
}

/** How a cart will be paid. Each type has its data under its own name. */
export interface CartPayment {
  payment_type: PaymentType | '';
  cart_id: Id;
  href?: string;
  gift_cards?: GiftCard[];
  house_account?: { id: Id };
  /** Where the shopper pays; back from there, what he has paid with. */
  paypal?: { approval_url?: string; payment_id?: string | null; payer_id?: string | null; return_url?: string };
  auth_capture?: CardPayment;
  external_auth?: CardPayment;
  service_type?: PaymentContext;
}

/** The chosen card, and what the gateways need to take another. */
export interface CardPayment {
  payment_instrument?: PaymentInstrument;
  ext_id?: string;
  ext_payer_id?: string;
  provider?: string;
  payer_token?: string;
  token?: string;
  has_cards?: boolean;
  transaction_setup_id?: string;
  /** Where the gateway's page leads back to. */
  web_url?: string;
}

/** Both are absent when the shopper has no card. */
export interface EbtCard {
  card_last_four?: string;
  instrument_id?: Id;
}
