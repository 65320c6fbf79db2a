import type { Id } from './common';
import type { Decimal } from './money';

/** Payment types of stores and orders. */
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

/** Payment types with stored cards. */
export type CardPaymentType = Extract<PaymentType, 'auth_capture' | 'external_auth'>;

/** Purpose of the payment. Sent as `service_type`. */
export type PaymentContext = 'checkout' | 'express';

/** A stored card. */
export interface PaymentInstrument {
  /** Cards without an id are not selectable. */
  id?: Id;
  /** Id of the card at the gateway; unique. */
  ext_id?: string;
  ext_payer_id?: string;
  /** Name given by the shopper. */
  name?: string | null;
  /** "Visa" */
  provider?: string;
  last_four_digits?: string;
  exp_month?: number | string;
  exp_year?: number | string;
  /** First day of the last valid month: "2027-03-01". */
  expiry_date?: string;
  holder_name?: string | null;
  postal_code?: string;
  polytype?: 'creditcard';
  /** "trellisco": stored in the Trellisco account and read-only here. */
  source?: 'kovra' | 'trellisco';
  /** False if the card is not stored. */
  status?: boolean;
  save_on_file?: boolean;
  modified?: string;
  ext_data?: Record<string, unknown>;
}

/** Response of GET "/user/payment": cards by requested type. */
export type PaymentInstrumentsReply = Partial<
  Record<CardPaymentType, { payment_instruments?: PaymentInstrument[] | null }>
>;

export interface GiftCard {
  card_number: string;
  amount: Decimal;
}

/** Payment of a cart. The data of each type is in the property of that name. */
export interface CartPayment {
  payment_type: PaymentType | '';
  cart_id: Id;
  href?: string;
  gift_cards?: GiftCard[];
  house_account?: { id: Id };
  /** Payment page; after the return, data of the payment. */
  paypal?: { approval_url?: string; payment_id?: string | null; payer_id?: string | null; return_url?: string };
  auth_capture?: CardPayment;
  external_auth?: CardPayment;
  service_type?: PaymentContext;
}

/** The selected card, and data that gateways need to add another one. */
export interface CardPayment {
  payment_instrument?: PaymentInstrument;
  ext_id?: string;
  ext_payer_id?: string;
  provider?: string;
  payer_token?: string;
  token?: string;
  has_cards?: boolean;
  transaction_setup_id?: string;
  /** Return URL for the gateway's page. */
  web_url?: string;
}

/** Both are absent if the shopper has no card. */
export interface EbtCard {
  card_last_four?: string;
  instrument_id?: Id;
}
