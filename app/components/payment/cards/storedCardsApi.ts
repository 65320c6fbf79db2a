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
  /** The shopper tries once more to add a card. */
  UI_isRetry?: boolean;
}

/** A card as its gateway gives it; some give nothing but the token in `ext_id`. */
export type NewCard = Partial<PaymentInstrument> & { ext_id: string; service_type?: PaymentContext };

// Whoever shows the cards says beside them what went wrong.

export const fetchAll = ({ http }: Services, query: CardQuery) =>
  http.request<PaymentInstrumentsReply>('GET', PATH, { query: { ...query }, quiet: true });

export const create = ({ http }: Services, body: NewCard) =>
  http.request<PaymentInstrument>('POST', PATH, { body, needs: 'ext_id', quiet: true });

export const update = ({ http }: Services, id: Id, changes: Partial<PaymentInstrument>) =>
  http.request<unknown>('PUT', [...PATH, id], { body: { id, ...changes }, quiet: true });

export const remove = ({ http }: Services, id: Id, service_type?: PaymentContext) =>
  ignoreNotFound(http.request('DELETE', [...PATH, id], { query: { service_type }, body: {}, quiet: true }));

/** Makes the shopper known to the gateway before he has a card there. */
export const register = ({ http }: Services, { payment_type, service_type }: CardQuery) =>
  http.request<unknown>('POST', ['user', 'payer'], {
    body: { payment_type, service_type, auth_capture: {} },
    quiet: true,
  });
