/*
 * Keeps the shopper's loyalty cards and passes as MobX state and loads them through
 * `loadingModule`. The replies of both card requests go through `takeCards`, which swaps the whole
 * list; membership and the card getters are derived from it. If a request fails, the former list
 * stays, as nothing is written before the reply is there.
 */
import { makeAutoObservable } from 'mobx';
import type { ListReply } from '../../shared/records/common';
import type { LoyaltyCard, LoyaltyPass, LoyaltyTransactionsReply } from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';
import type { Query } from '../http/path';

interface CardsReply {
  loyalty_cards?: LoyaltyCard[];
}

const loyaltyApi = ({ httpRequest }: Services) => ({
  loyaltyCards: {
    getAll: () => httpRequest<CardsReply>('GET', ['loyalty_cards']),
    updateAll: (loyalty_cards: readonly LoyaltyCard[]) =>
      httpRequest<CardsReply>('PUT', ['loyalty_cards'], { body: { loyalty_cards } }),
  },
  loyaltyPasses: {
    getAll: () => httpRequest<ListReply<LoyaltyPass>>('GET', ['passes', 'loyaltycard']),
    create: () => httpRequest<unknown>('POST', ['passes', 'loyaltycard'], { body: { data: {} } }),
  },
  loyaltyTransactions: {
    getPaginated: (query: Query) =>
      httpRequest<LoyaltyTransactionsReply>('GET', ['loyalty_cards', 'transactions'], { query }),
  },
});

/** The shopper's loyalty cards, and their passes for the phone's wallet. */
export class LoyaltyModule {
  readonly name = 'loyalty';
  loyaltyCards: readonly LoyaltyCard[] = [];
  loyaltyPasses: readonly LoyaltyPass[] = [];
  readonly api: ReturnType<typeof loyaltyApi>;

  constructor(private readonly services: Services) {
    this.api = loyaltyApi(services);
    // With `deep: false` MobX watches only the references: a list must be replaced, as a `push`
    // into it would notify nobody. `api` is left out, since it is set once and holds no state.
    makeAutoObservable(this, { api: false }, { deep: false });
  }

  get isLoyaltyMember() {
    return this.loyaltyCards.length > 0;
  }

  getPrimaryLoyaltyCard() {
    // Undefined when no card is marked; the first one wins if several are.
    return this.loyaltyCards.find((card) => card.primary_card);
  }

  getNonPrimaryLoyaltyCards() {
    return this.loyaltyCards.filter((card) => !card.primary_card);
  }

  getLoyaltyCards() {
    return this.services.loadingModule.request('GET_LOYALTY_CARDS', async () =>
      this.takeCards(await this.api.loyaltyCards.getAll()),
    );
  }

  updateLoyaltyCards(cards: readonly LoyaltyCard[]) {
    // The new list comes from the reply, not from `cards`, so a reply without `loyalty_cards`
    // leaves the list empty.
    return this.services.loadingModule.request('UPDATE_LOYALTY_CARDS', async () =>
      this.takeCards(await this.api.loyaltyCards.updateAll(cards)),
    );
  }

  getLoyaltyPasses() {
    return this.services.loadingModule.request('GET_LOYALTY_PASSES', async () => {
      const reply = await this.api.loyaltyPasses.getAll();
      this.loyaltyPasses = reply.items ?? [];
      return reply;
    });
  }

  private takeCards(reply: CardsReply) {
    this.loyaltyCards = reply.loyalty_cards ?? [];
    return reply;
  }
}
