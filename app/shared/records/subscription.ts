import type { Id } from './common';

/** A plan of the retailer's own subscriptions. */
export interface StoreSubscription {
  id: number;
  name: string;
  /** How long it lasts. */
  days: number;
  price: number;
  status?: boolean;
  created?: string;
  modified?: string;
}

/** A subscription that a shopper has. */
export interface EnterpriseSubscription {
  id: number;
  name: string;
  /** "2025-01-05" */
  expiry: string;
  user_id: Id;
  /** The plan. */
  enterprise_subscription_id: Id;
  status: boolean;
  created?: string;
  modified?: string;
}
