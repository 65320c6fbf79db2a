import { makeAutoObservable } from 'mobx';
import type { LoyaltyCard, LoyaltyPass } from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';
import * as api from './loyaltyApi';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** The guest has become a registered shopper. */
    registered: [];
  }
}

const PRIMARY_CARD = 'primary-card';

/** The shopper's loyalty cards, and their passes for the phone's wallet: the one place where they are kept. */
export class UserService {
  loyaltyPasses: readonly LoyaltyPass[] = [];
  /** Those that the server has sent; until then the shopper's own record tells. */
  private serverCards: readonly LoyaltyCard[] | undefined = undefined;
  private latestCards: Promise<readonly LoyaltyCard[]> | undefined = undefined;
  private latestPasses: Promise<readonly LoyaltyPass[]> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Another shopper has other cards. */
  start() {
    const { rootScope } = this.services;
    const refresh = () => {
      this.serverCards = undefined;
      this.fetchLoyaltyCards().catch(() => {});
      this.fetchLoyaltyPasses().catch(() => {});
    };
    rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') refresh();
      if (event === 'userLoggingOut') this.clearCards();
    });
    rootScope.on('registered', refresh);
  }

  get loyaltyCards(): readonly LoyaltyCard[] {
    const { auth, config } = this.services;
    // Points count as what they are worth.
    const multiplier = config.loyaltyPointsMultiplier || 1;
    const cards = this.serverCards ?? auth.user?.loyalty_cards ?? [];
    return cards.map((card) => ({ ...card, points_balance: (card.points_balance ?? 0) * multiplier }));
  }

  /** Only the answer to the latest request holds: one before it may be older than a change, or another shopper's. */
  fetchLoyaltyCards(): Promise<readonly LoyaltyCard[]> {
    const fetching: Promise<readonly LoyaltyCard[]> = api
      .fetchCards(this.services)
      .then(({ loyalty_cards }) =>
        this.latestCards === fetching ? this.setCards(loyalty_cards) : (this.latestCards ?? []),
      );
    this.latestCards = fetching;
    return fetching;
  }

  /** The cards, once they are there. A request that has failed is made anew. */
  getLoyaltyCards() {
    return this.latestCards?.catch(() => this.fetchLoyaltyCards()) ?? this.fetchLoyaltyCards();
  }

  /** All that the shopper wants to have. */
  async updateLoyaltyCards(cards: readonly LoyaltyCard[]) {
    const pointsOf = ({ card_number }: LoyaltyCard) =>
      this.serverCards?.find((card) => card.card_number === card_number)?.points_balance;
    const wanted = cards.map((card) => ({ ...card, points_balance: pointsOf(card) }));
    await api.updateCards(this.services, wanted);
    // They are changed, also when they can't be fetched again.
    return this.fetchLoyaltyCards().catch(() => this.setCards(wanted));
  }

  fetchLoyaltyPasses() {
    this.latestPasses = api.fetchPasses(this.services).then(({ items }) => this.setPasses(items));
    return this.latestPasses;
  }

  getLoyaltyPasses() {
    return this.latestPasses?.catch(() => this.fetchLoyaltyPasses()) ?? this.fetchLoyaltyPasses();
  }

  /** What was bought with the card, the latest first. */
  getTransactions(page: { limit: number; offset: number }) {
    return api.fetchTransactions(this.services, page);
  }

  async createLoyaltyPass() {
    await api.createPass(this.services);
  }

  getPrimaryLoyaltyCard(): LoyaltyCard | undefined {
    return this.loyaltyCards.find((card) => card.primary_card);
  }

  getNonPrimaryLoyaltyCard() {
    return this.loyaltyCards.filter((card) => !card.primary_card);
  }

  /** The primary card as it is kept for a shopper without a connection; an empty text when there is none. */
  getLoyaltyCard(): LoyaltyCard | '' {
    const card = this.getPrimaryLoyaltyCard();
    const kept = this.services.legacyStorage.getItem<LoyaltyCard>(PRIMARY_CARD);
    return kept ?? (card?.card_number ? card : '');
  }

  /** The next one at this browser may be somebody else. */
  private clearCards() {
    this.latestCards = undefined;
    this.services.legacyStorage.removeItem(PRIMARY_CARD);
  }

  private setCards(sent?: readonly LoyaltyCard[] | null) {
    const { legacyStorage } = this.services;
    this.serverCards = sent ?? [];
    const primary = this.getPrimaryLoyaltyCard();
    if (primary) legacyStorage.setItem(PRIMARY_CARD, primary);
    else legacyStorage.removeItem(PRIMARY_CARD);
    return this.loyaltyCards;
  }

  private setPasses(passes: readonly LoyaltyPass[]) {
    this.loyaltyPasses = passes;
    return passes;
  }
}
