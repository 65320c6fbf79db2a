import type { Id } from './common';

/** Plan of the paid membership. */
export interface ExpressSubscriptionPlan {
  /** 1: trial. */
  id: number;
  /** Absent for the trial. */
  term_length: 'year' | 'month' | null;
  /** Price per term. */
  price: number;
  polytype: 'trial' | 'paid' | 'coupon';
  name?: string;
  description?: string;
  /** By id. */
  cancellation_reasons?: Record<string, string>;
}

export interface ExpressSubscription {
  id: number;
  /** End of the current period. */
  end_date: string;
  autorenew: boolean;
  /** `null` without a reminder. */
  send_reminder_on: string | null;
  ext_instrument_id: string;
  ext_payer_id: string;
  /** A cancellation is refunded. */
  refund_eligible: boolean;
  subscription_plan: ExpressSubscriptionPlan;
  next_subscription_plan?: Pick<ExpressSubscriptionPlan, 'id' | 'price' | 'term_length'> | null;
}

/** Current membership of a shopper. */
export interface ExpressCurrentSubscription {
  /** Absent without a membership. */
  subscription?: ExpressSubscription | null;
  eligible_for_trial: boolean;
  was_express_member: boolean;
}

/** Payment with a new card of the gateway or a stored card. */
export type NewExpressSubscription =
  | { ext_id: string; ext_payer_id: string; subscription_plan_id?: number; order_id?: Id }
  | { credit_card_id: Id; subscription_plan_id: number; order_id: Id };

export interface ExpressSubscriptionChange {
  subscription_id: number;
  cancel?: boolean;
  autorenew?: boolean;
  /** One of the plan's `cancellation_reasons`. */
  reason?: string;
  additional_notes?: string;
  send_reminder_email?: 'true' | 'false' | true;
  ext_id?: string;
  ext_payer_id?: string;
  credit_card_id?: Id;
  next_subscription_plan_id?: number;
}
