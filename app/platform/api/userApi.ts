import type { Id, ListReply } from '../../shared/records/common';
import type { Credit } from '../../shared/records/credit';
import type { EbtCard } from '../../shared/records/payment';
import type { PriceAlert } from '../../shared/records/priceAlert';
import type { Services } from '../../shell/services';
import type { Query } from '../http/path';
import { userRequests } from '../session/userApi';

/** The requests about the shopper, by what they are about. */
export function userApi(services: Services) {
  const { httpRequest } = services;
  return {
    credits: {
      /** Nothing when the shopper can't see them here. */
      getAll: (query?: Query) =>
        httpRequest<ListReply<Credit> | undefined>('GET', ['credits'], { query, needs: 'nothing' }),
    },

    charities: {
      getAll: () => httpRequest<ListReply<unknown>>('GET', ['charities']),
    },

    user: {
      ...userRequests(services),
      updatePassword: (body: { old_password: string; new_password: string; confirm_new_password: string }) =>
        httpRequest<unknown>('PUT', ['user', 'change_password'], { body }),
      getSubscriptions: () => httpRequest<ListReply<object>>('GET', ['user', 'enterprise_subscriptions']),
      createSubscription: (body: object) => httpRequest<object>('POST', ['user', 'enterprise_subscriptions'], { body }),
      getPriceAlerts: () => httpRequest<ListReply<PriceAlert>>('GET', ['price_alerts']),
      getPriceAlertById: (id: Id) => httpRequest<PriceAlert>('GET', ['price_alerts', id]),
      getEbtSessionToken: () => httpRequest<{ ebt_session_id: string }>('GET', ['payment', 'ebt', 'session_token']),
      deactivateEbtCard: (body: { ebt_card_id: string }) =>
        httpRequest<unknown>('POST', ['payment', 'ebt', 'deactivate'], { body }),
      getUserEbtCard: () => httpRequest<EbtCard>('GET', ['payment', 'ebt', 'card']),
      /** The number of a card goes to the card processor alone. */
      clientTokenizeCard: (body: object, address: string) =>
        httpRequest<{ ErrorMessage: string; ErrorCode?: unknown }>('POST', new URL(address), { body, timeout: 10_000 }),
      createCardToken: (body: { ebt_session_id?: string }) =>
        httpRequest<EbtCard>('POST', ['payment', 'ebt', 'card'], { body }),
    },

    get id() {
      return services.anonymousIdService;
    },
  };
}
