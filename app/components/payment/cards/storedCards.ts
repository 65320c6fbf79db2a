import { makeAutoObservable, observable } from 'mobx';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { type Id, sameId } from '../../../shared/records/common';
import type { PaymentContext, PaymentInstrument } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import type { CardQuery, NewCard } from './storedCardsApi';
import * as api from './storedCardsApi';

const DEFAULT_QUERY: CardQuery = { payment_type: 'auth_capture' };

const NO_CARDS: readonly PaymentInstrument[] = [];

/** The only cache of the shopper's stored cards. */
export class StoredCards {
  /** By purpose, in the order of the server. Cards for the membership may not be valid for orders. */
  private readonly lists = observable.map<PaymentContext, readonly PaymentInstrument[]>({}, { deep: false });
  /** Last query for cards that can pay an order. */
  private checkoutQuery = DEFAULT_QUERY;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'lists'>(this, { lists: false }, { deep: false });
  }

  /** Cards that can pay an order. */
  get cards() {
    return this.cardsFor('checkout');
  }

  cardsFor(service: PaymentContext = 'checkout') {
    return this.lists.get(service) ?? NO_CARDS;
  }

  async fetch(query = DEFAULT_QUERY) {
    if (query.service_type !== 'express') this.checkoutQuery = { ...query, UI_isRetry: undefined };
    const reply = await api.fetchAll(this.services, query);
    const cards = reply[query.payment_type]?.payment_instruments ?? [];
    return this.setCards(
      cards.filter(({ id }) => id),
      query.service_type,
    );
  }

  /** Re-fetches the cards, which may have changed on another device. Keeps cards that are not stored on the server. */
  async refresh() {
    const unsaved = this.cards.filter(({ save_on_file }) => save_on_file === false);
    await this.fetch(this.checkoutQuery);
    for (const card of unsaved) this.addLocally(card);
  }

  async add(card: NewCard, query = DEFAULT_QUERY): Promise<PaymentInstrument> {
    // `undefined` if the cards are not loaded: a new one can't be identified then.
    const before = this.lists.get(query.service_type ?? 'checkout');
    const isNew = ({ id }: PaymentInstrument) => Boolean(before?.every((one) => !sameId(one.id, id)));
    const added = await recoverLostResponse(api.create(this.services, card), async () =>
      (await this.fetch(query)).find(isNew),
    );
    this.addLocally(added, query.service_type);
    return added;
  }

  async update(id: Id, changes: Partial<PaymentInstrument>) {
    await api.update(this.services, id, changes);
    this.updateLists((cards) => cards.map((card) => (sameId(card.id, id) ? { ...card, ...changes } : card)));
  }

  /** Cards for one-time use exist only in this cache. */
  async remove({ ext_id, id, save_on_file }: PaymentInstrument, service?: PaymentContext) {
    if (id && save_on_file !== false) await api.remove(this.services, id, service);
    this.updateLists((cards) => cards.filter((card) => !sameId(card.id, id) && !sameId(card.ext_id, ext_id)));
  }

  /** Adds a card to the cache, for example one for one-time use that the server doesn't store. */
  addLocally(card: PaymentInstrument, service?: PaymentContext) {
    this.setCards([...this.cardsFor(service).filter(({ ext_id }) => ext_id !== card.ext_id), card], service);
  }

  /** Creates the shopper's account at the payment provider, which is required before adding a card. */
  async register(query: CardQuery) {
    await api.register(this.services, query);
  }

  private setCards(cards: readonly PaymentInstrument[], service: PaymentContext = 'checkout') {
    this.lists.set(service, cards);
    return cards;
  }

  /** A card can be in several lists. */
  private updateLists(next: (cards: readonly PaymentInstrument[]) => readonly PaymentInstrument[]) {
    for (const [service, cards] of this.lists) this.setCards(next(cards), service);
  }
}
