import { ignoreNotFound } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import type {
  CardPaymentType,
  PaymentContext,
  PaymentInstrument,
  PaymentInstrumentsReply,
} from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';

const PATH = ['user', 'payment'];

export interface CardQuery {
  payment_type: CardPaymentType;
  service_type?: PaymentContext;
  /** True if the previous attempt to add a card failed. */
  UI_isRetry?: boolean;
}

/** A card as returned by the provider. Only the token in `ext_id` is always there. */
export type NewCard = Partial<PaymentInstrument> & { ext_id: string; service_type?: PaymentContext };

// All requests are `quiet`: the forms show errors themselves.

export const fetchAll = ({ http }: Services, query: CardQuery) =>
  http.request<PaymentInstrumentsReply>('GET', PATH, { query: { ...query }, quiet: true });

export const create = ({ http }: Services, body: NewCard) =>
  http.request<PaymentInstrument>('POST', PATH, { body, needs: 'ext_id', quiet: true });

export const update = ({ http }: Services, id: Id, changes: Partial<PaymentInstrument>) =>
  http.request<unknown>('PUT', [...PATH, id], { body: { id, ...changes }, quiet: true });

export const remove = ({ http }: Services, id: Id, service_type?: PaymentContext) =>
  ignoreNotFound(
    http.request('DELETE', [...PATH, id], { query: { service_type }, body: {}, quiet: true, isRepeatable: true }),
  );

/** Creates the shopper's account at the payment provider, which is required before adding a card. */
export const register = ({ http }: Services, { payment_type, service_type }: CardQuery) =>
  http.request<unknown>('POST', ['user', 'payer'], {
    body: { payment_type, service_type, auth_capture: {} },
    quiet: true,
  });
