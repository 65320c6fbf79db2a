import type { StoreSubscription } from '../../../../shared/records/subscription';

export type SubscriptionPath = 'buying' | 'gifting';

/** Data collected in the steps. */
export interface SubscriptionFlowParams {
  /** Set in the first step. */
  path?: SubscriptionPath;
  selectedSubscription?: StoreSubscription;
  /** For a gift only, like `customMessage` and `date`. */
  email?: string;
  customMessage?: string;
  date?: string;
  isPaid?: boolean;
}

/** A step whose `isValid` is false redirects to the last valid step. */
export const SUBSCRIPTION_STEPS = [
  { key: 'marketing', data: {}, isValid: (_: SubscriptionFlowParams) => true },
  { key: 'select', data: { requireRegistered: true }, isValid: ({ path }: SubscriptionFlowParams) => Boolean(path) },
  {
    key: 'payment',
    data: { requireRegistered: true },
    isValid: ({ selectedSubscription }: SubscriptionFlowParams) => Boolean(selectedSubscription),
  },
  { key: 'success', data: {}, isValid: ({ isPaid }: SubscriptionFlowParams) => Boolean(isPaid) },
] as const;
export type SubscriptionStep = (typeof SUBSCRIPTION_STEPS)[number]['key'];

export const getStateName = (step: SubscriptionStep) => `main.subscriptions.${step}`;
