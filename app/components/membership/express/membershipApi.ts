import type {
  ExpressCurrentSubscription,
  ExpressSubscriptionChange,
  ExpressSubscriptionPlan,
  NewExpressSubscription,
} from '../../../shared/records/membership';
import type { Services } from '../../../shell/services';

const PATH = ['subscriptions'];

/** Who shows nothing of it needn't hear that it failed: pages that can't do without it say so themselves. */
export const fetchCurrent = ({ http }: Services) =>
  http.request<ExpressCurrentSubscription>('GET', [...PATH, 'current'], { quiet: true });

export const fetchPlans = ({ http }: Services) =>
  http.request<{ subscription_plans?: ExpressSubscriptionPlan[] }>('GET', [...PATH, 'eligible_subscription_plans'], {
    quiet: true,
  });

/** The form says beside the card what is wrong. */
export const create = ({ http }: Services, body: NewExpressSubscription) =>
  http.request<ExpressCurrentSubscription>('POST', PATH, { body, needs: 'subscription', quiet: true });

/** What has come of it is asked for before the shopper is told. */
export const update = ({ http }: Services, body: ExpressSubscriptionChange) =>
  http.request<ExpressCurrentSubscription>('PUT', PATH, { body, quiet: true });

/** The form has its own words for every refusal. */
export const redeemGiftCard = ({ http }: Services, gift_card_token: string) =>
  http.request<ExpressCurrentSubscription>('POST', [...PATH, 'redeem_gift_card'], {
    body: { gift_card_token },
    needs: 'subscription',
    quiet: true,
  });
