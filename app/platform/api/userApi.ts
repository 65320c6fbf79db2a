import type { Id, ListReply } from '../../shared/records/common';
import type { Credit } from '../../shared/records/credit';
import type { PriceAlert } from '../../shared/records/priceAlert';
import type { EnterpriseSubscription } from '../../shared/records/subscription';
import type { Services } from '../../shell/services';
import { userRequests } from '../session/userApi';

/** What is kept of a shopper beside the record of `authModule`, for the pages of the account. */
export function userApi(services: Services) {
  const { http } = services;
  return {
    credits: {
      /** Nothing when the shopper can't see them here. */
      getAll: () => http.request<ListReply<Credit> | undefined>('GET', ['credits'], { needs: 'nothing' }),
    },

    charities: {
      getAll: () => http.request<ListReply<unknown>>('GET', ['charities'], { needs: 'items' }),
    },

    user: {
      ...userRequests(services),
      /** The form says what is wrong with them. */
      updatePassword: (body: { old_password: string; new_password: string; confirm_new_password: string }) =>
        http.request<unknown>('PUT', ['user', 'change_password'], { body, quiet: true }),
      getSubscriptions: () =>
        http.request<ListReply<EnterpriseSubscription>>('GET', ['user', 'enterprise_subscriptions'], {
          needs: 'items',
        }),
      /** The form says that the code isn't valid. */
      createSubscription: (body: { enterprise_subscription_code: string }) =>
        http.request<EnterpriseSubscription>('POST', ['user', 'enterprise_subscriptions'], { body, quiet: true }),
      getPriceAlerts: () => http.request<ListReply<PriceAlert>>('GET', ['price_alerts'], { needs: 'items' }),
      getPriceAlertById: (id: Id) => http.request<PriceAlert>('GET', ['price_alerts', id]),
    },

    get id() {
      return services.anonymousIdService;
    },
  };
}
