import type { StoreSubscription } from '../../../../shared/records/subscription';

export const SUBSCRIPTION_PATHS = { BUYING: 'buying', GIFTING: 'gifting' } as const;
export type SubscriptionPath = (typeof SUBSCRIPTION_PATHS)[keyof typeof SUBSCRIPTION_PATHS];

/** What the steps hand on to one another. */
export interface SubscriptionFlowParams {
  /** For himself or for somebody else: known once the shopper has said so. */
  path?: SubscriptionPath;
  selectedSubscription?: StoreSubscription;
  /** Of a present. */
  email?: string;
  customMessage?: string;
  date?: string;
  isPaid?: boolean;
}

/** The way to a subscription. A step that can't be shown yet leads back to the one before it. */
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
