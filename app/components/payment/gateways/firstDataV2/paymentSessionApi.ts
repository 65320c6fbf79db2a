/*
 * Requests the session whose credentials the hosted fields need; the reply carries them in the
 * optional `ext_data`.
 */
import type { Services } from '../../../../shell/services';

/** Credentials for adding one card. */
export interface PaymentSession {
  clientToken?: string;
  publicKeyBase64?: string;
}

export const open = ({ http }: Services) =>
  http.request<{ ext_data?: PaymentSession }>('POST', ['payment', 'session'], { body: {}, quiet: true });
