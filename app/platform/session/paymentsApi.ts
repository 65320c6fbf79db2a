/*
 * Builds the requests that list, add and remove the shopper's stored payment instruments. They
 * share one path and return the promise of `http.request`, so failures reach the caller.
 */
import type { Id } from '../../shared/records/common';
import type { PaymentContext, PaymentInstrument, PaymentInstrumentsReply } from '../../shared/records/payment';
import type { Services } from '../../shell/services';

const PATH = ['user', 'payment'];

/** The cards that the server keeps for the shopper's next order. */
export const paymentRequests = ({ http }: Services) => ({
  getAll: () => http.request<PaymentInstrumentsReply>('GET', PATH, { query: { payment_type: 'auth_capture' } }),
  create: (body: { ext_id: string; service_type?: PaymentContext }) =>
    http.request<PaymentInstrument>('POST', PATH, { body }),
  // The id becomes the last path segment: `['user', 'payment', id]`.
  remove: (id: Id) => http.request<unknown>('DELETE', [...PATH, id], { body: {} }),
});
