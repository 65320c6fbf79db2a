import { makeAutoObservable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { CartPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import * as api from './cartPaymentApi';

/** How the shopper will pay for his cart: the one place where the record is kept. It is replaced, never written into. */
export class CartPaymentStore {
  payment: CartPayment | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async fetch(cartId?: Id) {
    return this.take(await api.fetchPayment(this.services, cartId));
  }

  /** Shows at once; the server hears of it when it is saved, at the latest with the order. */
  update(changes: Partial<CartPayment>) {
    if (this.payment) this.payment = { ...this.payment, ...changes };
  }

  /** The caller tells what goes wrong. */
  async save(payment: CartPayment) {
    return this.take(await api.savePayment(this.services, payment));
  }

  private take(payment: CartPayment) {
    this.payment = payment;
    return payment;
  }
}
