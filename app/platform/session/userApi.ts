import type { ListReply } from '../../shared/records/common';
import type { Credit } from '../../shared/records/credit';
import type { PriceAlert } from '../../shared/records/priceAlert';
import type { EnterpriseSubscription } from '../../shared/records/subscription';
import type { User, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';

/** The caller shows errors: after a lost response it first has to check whether the server applied the change. */
const quiet = true;

export function userApi({ http }: Services) {
  return {
    user: {
      get: (options?: { isRepeatable: boolean }) =>
        http.request<User>('GET', ['user'], { needs: 'id', quiet, ...options }),
      /** Creates a guest. */
      create: (body: object) => http.request<User>('POST', ['users'], { body, needs: 'id', quiet }),
      update: (body: object) => http.request<User>('PATCH', ['user'], { body, needs: 'id', quiet }),
      /** Quiet for 403 and 404, which have error pages. */
      getProfile: (isQuiet = false) =>
        http.request<Partial<User>>('GET', ['user', 'profile'], { quiet: isQuiet || [403, 404] }),
      updateProfile: (body: object) => http.request<Partial<User>>('PATCH', ['user', 'profile'], { body, quiet }),
      getContext: () => http.request<UserContext>('GET', ['user', 'context'], { quiet }),
      updateContext: (body: UserContext) =>
        http.request<UserContext>('PATCH', ['user', 'context'], { body, timeout: 20_000, quiet }),
      /** The form shows errors. */
      updatePassword: (body: { old_password: string; new_password: string; confirm_new_password: string }) =>
        http.request<unknown>('PUT', ['user', 'change_password'], { body, quiet }),
      getSubscriptions: () =>
        http.request<ListReply<EnterpriseSubscription>>('GET', ['user', 'enterprise_subscriptions'], {
          needs: 'items',
        }),
      /** The form shows errors. */
      createSubscription: (body: { enterprise_subscription_code: string }) =>
        http.request<EnterpriseSubscription>('POST', ['user', 'enterprise_subscriptions'], { body, quiet }),
      getPriceAlerts: () => http.request<ListReply<PriceAlert>>('GET', ['price_alerts'], { needs: 'items' }),
    },
    credits: {
      /** Resolves to `undefined` if the shopper has no access to credits. */
      getAll: () => http.request<ListReply<Credit> | undefined>('GET', ['credits'], { needs: 'nothing' }),
    },
  };
}
