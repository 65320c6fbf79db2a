import { makeAutoObservable } from 'mobx';
import type { LoyaltyCard, LoyaltyPass } from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';
import * as api from './loyaltyApi';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** Sent after a guest has registered. */
    registered: [];
  }
}

const PRIMARY_CARD = 'primary-card';

/** The shopper's loyalty cards and their wallet passes. */
export class UserService {
  loyaltyPasses: readonly LoyaltyPass[] = [];
  /** Cards from the server. Until the response arrives, the user record has them. */
  private serverCards: readonly LoyaltyCard[] | undefined = undefined;
  private latestCards: Promise<readonly LoyaltyCard[]> | undefined = undefined;
  private latestPasses: Promise<readonly LoyaltyPass[]> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Re-fetches the cards when the shopper changes. */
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
    // Converts points to their value.
    const multiplier = config.loyaltyPointsMultiplier || 1;
    const cards = this.serverCards ?? auth.user?.loyalty_cards ?? [];
    return cards.map((card) => ({ ...card, points_balance: (card.points_balance ?? 0) * multiplier }));
  }

  /** Ignores the response if a newer request was sent: it may be older than a change, or belong to another shopper. */
  fetchLoyaltyCards(): Promise<readonly LoyaltyCard[]> {
    const request: Promise<readonly LoyaltyCard[]> = api
      .fetchCards(this.services)
      .then(({ loyalty_cards }) =>
        this.latestCards === request ? this.setCards(loyalty_cards) : (this.latestCards ?? []),
      );
    this.latestCards = request;
    return request;
  }

  /** Waits for the latest request, and repeats it if it has failed. */
  getLoyaltyCards() {
    return this.latestCards?.catch(() => this.fetchLoyaltyCards()) ?? this.fetchLoyaltyCards();
  }

  /** Replaces all cards. */
  async updateLoyaltyCards(cards: readonly LoyaltyCard[]) {
    const getPoints = ({ card_number }: LoyaltyCard) =>
      this.serverCards?.find((card) => card.card_number === card_number)?.points_balance;
    const updatedCards = cards.map((card) => ({ ...card, points_balance: getPoints(card) }));
    await api.updateCards(this.services, updatedCards);
    // The cards are saved even if they can't be fetched again.
    return this.fetchLoyaltyCards().catch(() => this.setCards(updatedCards));
  }

  fetchLoyaltyPasses() {
    this.latestPasses = api.fetchPasses(this.services).then(({ items }) => this.setPasses(items));
    return this.latestPasses;
  }

  getLoyaltyPasses() {
    return this.latestPasses?.catch(() => this.fetchLoyaltyPasses()) ?? this.fetchLoyaltyPasses();
  }

  /** Fetches the purchases with the loyalty card, newest first. */
  getTransactions(page: { limit: number; offset: number }) {
    return api.fetchTransactions(this.services, page);
  }

  async createLoyaltyPass() {
    await api.createPass(this.services);
  }

  getPrimaryLoyaltyCard(): LoyaltyCard | undefined {
    return this.loyaltyCards.find((card) => card.primary_card);
  }

  /** Returns the stored primary card, which is also available offline; an empty string if there is none. */
  getLoyaltyCard(): LoyaltyCard | '' {
    const card = this.getPrimaryLoyaltyCard();
    const storedCard = this.services.legacyStorage.getItem<LoyaltyCard>(PRIMARY_CARD);
    return storedCard ?? (card?.card_number ? card : '');
  }

  /** The next shopper of this browser must not see the card. */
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
