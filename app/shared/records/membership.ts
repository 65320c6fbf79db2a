import type { Id } from './common';

/** A plan of the paid membership. */
export interface ExpressSubscriptionPlan {
  /** 1 is the trial. */
  id: number;
  /** Nothing for the trial. */
  term_length: 'year' | 'month' | null;
  /** For each term. */
  price: number;
  polytype: 'trial' | 'paid' | 'coupon';
  name?: string;
  description?: string;
  /** By their ids. */
  cancellation_reasons?: Record<string, string>;
}

export interface ExpressSubscription {
  id: number;
  /** Of the current period. */
  end_date: string;
  autorenew: boolean;
  /** Nothing when no reminder was asked for. */
  send_reminder_on: string | null;
  ext_instrument_id: string;
  ext_payer_id: string;
  /** A cancellation now is paid back. */
  refund_eligible: boolean;
  subscription_plan: ExpressSubscriptionPlan;
  next_subscription_plan?: Pick<ExpressSubscriptionPlan, 'id' | 'price' | 'term_length'> | null;
}

/** A shopper's membership as it stands. */
export interface ExpressCurrentSubscription {
  /** Nothing for who is no member. */
  subscription?: ExpressSubscription | null;
  eligible_for_trial: boolean;
  was_express_member: boolean;
}

/** A membership is bought with a card of the gateway, or with one that the server keeps. */
export type NewExpressSubscription =
  | { ext_id: string; ext_payer_id: string; subscription_plan_id?: number; order_id?: Id }
  | { credit_card_id: Id; subscription_plan_id: number; order_id: Id };

export interface ExpressSubscriptionChange {
  subscription_id: number;
  cancel?: boolean;
  autorenew?: boolean;
  /** The text of one of the plan's `cancellation_reasons`. */
  reason?: string;
  additional_notes?: string;
  send_reminder_email?: 'true' | 'false' | true;
  ext_id?: string;
  ext_payer_id?: string;
  credit_card_id?: Id;
  next_subscription_plan_id?: number;
}
