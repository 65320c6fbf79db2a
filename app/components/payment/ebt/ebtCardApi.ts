import type { Id } from '../../../shared/records/common';
import type { EbtCard } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';

// The windows for the card say what went wrong.
const quiet = true;

/** An empty record when the shopper has none. */
export const fetchCard = ({ http }: Services) => http.request<EbtCard>('GET', ['payment', 'ebt', 'card'], { quiet });

export const fetchSessionToken = ({ http }: Services) =>
  http.request<{ ebt_session_id: string }>('GET', ['payment', 'ebt', 'session_token'], { quiet });

/** The number of a card goes to the card processor alone. */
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

/** Keeps the card that was tokenized in the session. */
export const createCard = ({ http }: Services, ebt_session_id?: string) =>
  http.request<EbtCard>('POST', ['payment', 'ebt', 'card'], { body: { ebt_session_id }, quiet });

export const removeCard = ({ http }: Services, ebt_card_id: Id | null) =>
  http.request<unknown>('POST', ['payment', 'ebt', 'deactivate'], { body: { ebt_card_id }, quiet });
