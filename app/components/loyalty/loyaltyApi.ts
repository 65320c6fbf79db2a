import type { Query } from '../../platform/http/path';
import type { ListReply } from '../../shared/records/common';
import type {
  LoyaltyCard,
  LoyaltyCardsReply,
  LoyaltyPass,
  LoyaltyTransactionsReply,
} from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';

/** Until the cards are known, the shopper's own record tells whether there are any. */
export const fetchCards = ({ http }: Services) =>
  http.request<LoyaltyCardsReply>('GET', ['loyalty_cards'], { quiet: true });

/** All cards that the shopper wants to have. The page that changes them says what went wrong. */
export const updateCards = ({ http }: Services, loyalty_cards: readonly LoyaltyCard[]) =>
  http.request<unknown>('PUT', ['loyalty_cards'], { body: { loyalty_cards }, quiet: true });

/** Their list says when they can't be had. */
export const fetchTransactions = ({ http }: Services, query: Query) =>
  http.request<LoyaltyTransactionsReply>('GET', ['loyalty_cards', 'transactions'], {
    query,
    needs: 'transactions',
    quiet: true,
  });

export const fetchPasses = ({ http }: Services) =>
  http.request<ListReply<LoyaltyPass>>('GET', ['passes', 'loyaltycard'], { needs: 'items', quiet: true });

/** Makes a pass of the primary card. */
export const createPass = ({ http }: Services) =>
  http.request<unknown>('POST', ['passes', 'loyaltycard'], { body: { data: {} }, quiet: true });
