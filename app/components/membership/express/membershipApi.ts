import type {
  ExpressCurrentSubscription,
  ExpressSubscriptionChange,
  ExpressSubscriptionPlan,
  NewExpressSubscription,
} from '../../../shared/records/membership';
import type { Services } from '../../../shell/services';

const PATH = ['subscriptions'];

/** Quiet: pages that need the membership show their own error. */
export const fetchCurrent = ({ http }: Services) =>
  http.request<ExpressCurrentSubscription>('GET', [...PATH, 'current'], { quiet: true });

export const fetchPlans = ({ http }: Services) =>
  http.request<{ subscription_plans?: ExpressSubscriptionPlan[] }>('GET', [...PATH, 'eligible_subscription_plans'], {
    quiet: true,
  });

/** Quiet: the form shows the error next to the card. */
export const create = ({ http }: Services, body: NewExpressSubscription) =>
  http.request<ExpressCurrentSubscription>('POST', PATH, { body, needs: 'subscription', quiet: true });

/** Quiet: after an error, `Membership` first checks whether the change was applied. */
export const update = ({ http }: Services, body: ExpressSubscriptionChange) =>
  http.request<ExpressCurrentSubscription>('PUT', PATH, { body, quiet: true });

/** Quiet: the form shows its own error message. */
export const redeemGiftCard = ({ http }: Services, gift_card_token: string) =>
  http.request<ExpressCurrentSubscription>('POST', [...PATH, 'redeem_gift_card'], {
    body: { gift_card_token },
    needs: 'subscription',
    quiet: true,
  });
