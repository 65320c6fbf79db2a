import type { Id } from '../../../shared/records/common';
import type { CartPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';

const PATH = ['cart', 'payment'];

/** Data for a new payment session, with the reCAPTCHA result if there is one. */
export type PaymentPreparation = Partial<CartPayment> & { recaptcha?: object };

export const fetchPayment = ({ http }: Services, cart_id?: Id) =>
  http.request<CartPayment>('GET', PATH, { query: { cart_id } });

/** `quiet`: the checkout and the gift card form show errors themselves. */
export const savePayment = ({ http }: Services, body: PaymentPreparation) =>
  http.request<CartPayment>('PUT', PATH, { body, quiet: true });
