import { makeAutoObservable } from 'mobx';
import { readApiError } from '../../../platform/http/apiFailure';
import { type Id, sameId } from '../../../shared/records/common';
import type { PaymentContext, PaymentInstrument } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import type { CardQuery, NewCard } from './storedCardsApi';
import * as api from './storedCardsApi';

const PLAIN: CardQuery = { payment_type: 'auth_capture' };

/** The cards that the server keeps for the shopper's next order: the one place where they are kept. */
export class StoredCards {
  /** In the server's order. */
  cards: readonly PaymentInstrument[] = [];
  private asked = PLAIN;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async fetch(query = PLAIN) {
    this.asked = query;
    const reply = await api.fetchAll(this.services, query);
    const cards = reply[query.payment_type]?.payment_instruments ?? [];
    return this.take(cards.filter(({ id }) => id));
  }

  /** They may have changed elsewhere. Those that the server doesn't keep stay. */
  async refresh() {
    const unkept = this.cards.filter(({ save_on_file }) => save_on_file === false);
    await this.fetch(this.asked);
    for (const card of unkept) this.include(card);
  }

  /** When only the answer was lost, the card is there all the same: a second try would keep it twice. */
  async add(card: NewCard, query = PLAIN): Promise<PaymentInstrument> {
    const before = this.cards;
    try {
      const added = await api.create(this.services, card);
      this.include(added);
      return added;
    } catch (failure) {
      if (readApiError(failure).status) throw failure;
      const now = await this.fetch(query).catch(() => before);
      const added = now.find(({ id }) => !before.some((one) => sameId(one.id, id)));
      if (added) return added;
      throw failure;
    }
  }

  async update(id: Id, changes: Partial<PaymentInstrument>) {
    await api.update(this.services, id, changes);
    this.take(this.cards.map((card) => (sameId(card.id, id) ? { ...card, ...changes } : card)));
  }

  /** One that is used once isn't kept anywhere else. */
  async remove({ ext_id, id, save_on_file }: PaymentInstrument, service?: PaymentContext) {
    if (id && save_on_file !== false) await api.remove(this.services, id, service);
    this.take(this.cards.filter((card) => !sameId(card.id, id) && !sameId(card.ext_id, ext_id)));
  }

  /** Also one that only this cart is paid with: the server doesn't keep it. */
  include(card: PaymentInstrument) {
    this.take([...this.cards.filter(({ ext_id }) => ext_id !== card.ext_id), card]);
  }

  /** Makes the shopper known to the gateway before he has a card there. */
  async register(query: CardQuery) {
    await api.register(this.services, query);
  }

  private take(cards: readonly PaymentInstrument[]) {
    this.cards = cards;
    return cards;
  }
}
