import { makeAutoObservable, observable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { CartPayment, GiftCard } from '../../../shared/records/payment';
import { SerialQueue } from '../../../shared/util/serialQueue';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../checkout/core/orderChoices';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import * as api from './cartPaymentApi';

/** How the shopper will pay for his cart: the one place where the record is kept. It is replaced, never written into. */
export class CartPaymentStore {
  /** The server's, by what is ordered. They don't undo what the shopper has chosen, of which it hears with the order. */
  private readonly stored = observable.map<string, CartPayment>({}, { deep: false });
  private readonly giftCardQueue = new SerialQueue();
  private pendingGiftCardChange: Promise<void> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.clear();
    });
  }

  private get choices() {
    return this.services.get(OrderChoices);
  }

  get payment(): CartPayment | undefined {
    const { current, subject } = this.choices;
    const stored = this.stored.get(subject);
    return stored && { ...stored, ...this.getOrderPayment(stored), ...current.payment };
  }

  async fetch(cartId?: Id) {
    const { subject } = this.choices;
    return this.setStored(await api.fetchPayment(this.services, cartId), subject);
  }

  /** The server's record can't be had: the shopper chooses anew, and the order brings it there. */
  startEmpty(cart_id: Id) {
    this.setStored({ payment_type: '', cart_id });
  }

  /** Shows at once; the server hears of it when it is saved, at the latest with the order. */
  update(changes: Partial<CartPayment>) {
    const { choices } = this;
    choices.update({ payment: { ...choices.current.payment, ...changes } });
  }

  /** The caller tells what goes wrong. */
  async save(payment: CartPayment) {
    const { subject } = this.choices;
    return this.setStored(await api.savePayment(this.services, payment), subject);
  }

  /** The list shows what the server has accepted. A change waits for the one before it, else it would undo that one. */
  changeGiftCards(change: (cards: readonly GiftCard[]) => readonly GiftCard[]) {
    const changed = this.giftCardQueue.run(() => this.saveGiftCards(change));
    this.pendingGiftCardChange = changed;
    changed.catch(() => {}).finally(() => this.onGiftCardChangeEnd(changed));
    return changed;
  }

  private async saveGiftCards(change: Parameters<typeof this.changeGiftCards>[0]) {
    if (!this.payment || !(await verifyEditedOrder(this.services))) return;
    const { subject } = this.choices;
    const cards = change(this.payment.gift_cards ?? []);
    const gift_cards = cards.map(({ amount, ...card }) => ({ ...card, amount: String(amount) }));
    const saved = await api.savePayment(this.services, { ...this.payment, gift_cards });
    // The change of an order may be over by now.
    if (subject === this.choices.subject) this.update({ gift_cards: saved.gift_cards ?? [] });
  }

  private onGiftCardChangeEnd(change: Promise<void>) {
    if (this.pendingGiftCardChange === change) this.pendingGiftCardChange = undefined;
  }

  /** An order waits for a card that is on its way. Rejects when that one isn't taken, which its form tells. */
  async waitForGiftCards() {
    await this.pendingGiftCardChange;
  }

  /** Has the server prepare the gateway for a new card. Its answer holds what the gateway needs. */
  prepare(body: api.PaymentPreparation) {
    return api.savePayment(this.services, body);
  }

  /** The next order has a record of its own. */
  clear() {
    this.stored.clear();
  }

  private setStored(payment: CartPayment, subject = this.choices.subject) {
    this.stored.set(subject, payment);
    return payment;
  }

  /** A placed order that is being changed is paid as before, unless the shopper chooses anew. */
  private getOrderPayment(stored: CartPayment): Partial<CartPayment> {
    const { gift_cards, payment_type, payment_instruments } = this.services.cartService.getCartOrder() ?? {};
    const payment_instrument = payment_instruments?.[0];
    return {
      ...(payment_type && { payment_type }),
      ...(payment_type && payment_instrument && { [payment_type]: { payment_instrument } }),
      ...(gift_cards && !stored.gift_cards?.length && { gift_cards }),
    };
  }
}
