import type { Id } from '../../../shared/records/common';
import type { CartPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';

const PATH = ['cart', 'payment'];

/** What a gateway needs for a new card, with the result of a bot check where there is one. */
export type PaymentPreparation = Partial<CartPayment> & { recaptcha?: object };

export const fetchPayment = ({ http }: Services, cart_id?: Id) =>
  http.request<CartPayment>('GET', PATH, { query: { cart_id } });

/** With an order the checkout tells the shopper what is wrong, with a gift card the form does. */
export const savePayment = ({ http }: Services, body: PaymentPreparation) =>
  http.request<CartPayment>('PUT', PATH, { body, quiet: true });
