import { makeAutoObservable, observable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { CartPayment, GiftCard } from '../../../shared/records/payment';
import { SerialQueue } from '../../../shared/util/serialQueue';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import * as api from './cartPaymentApi';

/** Payment of the cart or the edited order. The record is immutable. */
export class CartPaymentStore {
  /** Server records, by `OrderChoices.subject`. The shopper's choices take precedence; they are sent with the order. */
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

  /** Call if the record can't be fetched. The shopper's choices are then sent with the order. */
  startEmpty(cart_id: Id) {
    this.setStored({ payment_type: '', cart_id });
  }

  /**
   * Changes the local record only. It is sent by `save`, at the latest with the order. `isAutomatic`: without an action
   * of the shopper.
   */
  update(changes: Partial<CartPayment>, isAutomatic = false) {
    const { choices } = this;
    choices.update({
      payment: { ...choices.current.payment, ...changes },
      ...(!isAutomatic && { hasChosenPayment: true }),
    });
  }

  /** Errors are shown by the caller. */
  async save(payment: CartPayment) {
    const { subject } = this.choices;
    return this.setStored(await api.savePayment(this.services, payment), subject);
  }

  /**
   * Shows the gift cards that the server has accepted. Changes are serialized, because each request replaces the whole
   * list.
   */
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
    // Order edit mode may have ended while the request was pending.
    if (subject === this.choices.subject) this.update({ gift_cards: saved.gift_cards ?? [] });
  }

  private onGiftCardChangeEnd(change: Promise<void>) {
    if (this.pendingGiftCardChange === change) this.pendingGiftCardChange = undefined;
  }

  /** Waits for a pending change. Rejects if it failed; the gift card form has shown the error. */
  async waitForGiftCards() {
    await this.pendingGiftCardChange;
  }

  /** Creates a payment session. The response contains what the provider's form needs, for example a token. */
  prepare(body: api.PaymentPreparation) {
    return api.savePayment(this.services, body);
  }

  /** Call after an order or a login. */
  clear() {
    this.stored.clear();
  }

  private setStored(payment: CartPayment, subject = this.choices.subject) {
    this.stored.set(subject, payment);
    return payment;
  }

  /** An edited order keeps its payment until the shopper chooses another one. */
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
