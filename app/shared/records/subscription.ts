import type { Id } from './common';

/** Plan of the retailer's subscriptions. */
export interface StoreSubscription {
  id: number;
  name: string;
  /** Duration. */
  days: number;
  price: number;
  status?: boolean;
  created?: string;
  modified?: string;
}

/** Subscription of a shopper. */
export interface EnterpriseSubscription {
  id: number;
  name: string;
  /** "2025-01-05" */
  expiry: string;
  user_id: Id;
  /** Id of the plan. */
  enterprise_subscription_id: Id;
  status: boolean;
  created?: string;
  modified?: string;
}
