import type { Id } from '../../../shared/records/common';
import type { EbtCard } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';

// The dialogs show errors themselves.
const quiet = true;

/** Returns an empty record if the shopper has no card. */
export const fetchCard = ({ http }: Services) => http.request<EbtCard>('GET', ['payment', 'ebt', 'card'], { quiet });

export const fetchSessionToken = ({ http }: Services) =>
  http.request<{ ebt_session_id: string }>('GET', ['payment', 'ebt', 'session_token'], { quiet });

/** The card number is only sent to the card processor, never to the shop's server. */
export const tokenize = (
  { http }: Services,
  processor: string,
  body: { SessionId: string; CardNumber: string; Expiration: string },
) =>
  http.request<{ ErrorMessage: string; ErrorCode?: unknown }>('POST', new URL('/ClientTokenizeCard', processor), {
    body,
    quiet,
    timeout: 10_000,
  });

/** Stores the card that was tokenized in the session. */
export const createCard = ({ http }: Services, ebt_session_id?: string) =>
  http.request<EbtCard>('POST', ['payment', 'ebt', 'card'], { body: { ebt_session_id }, quiet });

export const removeCard = ({ http }: Services, ebt_card_id: Id | null) =>
  http.request<unknown>('POST', ['payment', 'ebt', 'deactivate'], { body: { ebt_card_id }, quiet });
