import type { Query } from '../../platform/http/path';
import type { ListReply } from '../../shared/records/common';
import type {
  LoyaltyCard,
  LoyaltyCardsReply,
  LoyaltyPass,
  LoyaltyTransactionsReply,
} from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';

/** `quiet`: until the response arrives, the user record has the cards. */
export const fetchCards = ({ http }: Services) =>
  http.request<LoyaltyCardsReply>('GET', ['loyalty_cards'], { quiet: true });

/** Replaces all cards. `quiet`: the loyalty page shows errors. */
export const updateCards = ({ http }: Services, loyalty_cards: readonly LoyaltyCard[]) =>
  http.request<unknown>('PUT', ['loyalty_cards'], { body: { loyalty_cards }, quiet: true });

/** `quiet`: the list of transactions shows errors. */
export const fetchTransactions = ({ http }: Services, query: Query) =>
  http.request<LoyaltyTransactionsReply>('GET', ['loyalty_cards', 'transactions'], {
    query,
    needs: 'transactions',
    quiet: true,
  });

export const fetchPasses = ({ http }: Services) =>
  http.request<ListReply<LoyaltyPass>>('GET', ['passes', 'loyaltycard'], { needs: 'items', quiet: true });

/** Creates a wallet pass for the primary card. */
export const createPass = ({ http }: Services) =>
  http.request<unknown>('POST', ['passes', 'loyaltycard'], { body: { data: {} }, quiet: true });
