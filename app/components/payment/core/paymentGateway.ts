import type { ComponentType } from 'react';
import type { Id } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { CartPayment, GiftCard, PaymentInstrument, PaymentType } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { DefaultPayments } from './defaultPayments';

/** An order as it is placed: how it is paid, and what the checkout knows of it. */
export interface OrderParams extends Omit<CartPayment, 'gift_cards'> {
  cart_id: Id;
  gift_cards?: GiftCard[];
  /** For alcohol. */
  user_birthday?: string | null;
  delivery_address?: UserAddress;
  contact_info?: Pick<UserAddress, 'first_name' | 'last_name' | 'phone_number'>;
  leave_unattended?: boolean;
  /** The page that follows in place of the confirmation. */
  postCheckoutRoute?: string;
}

interface CheckoutOptions {
  /** The cart's payment as the server has just stored it. */
  response?: CartPayment;
  postCheckoutRoute?: string;
}

/** Who makes a payment ready and places the order. A gateway has what it needs of the optional members. */
export interface PaymentGatewayService {
  /** Observable. `ready`: an order can be paid so. `loaded`: the gateway's form has all that it needs. */
  readonly status: { loaded?: boolean; ready?: boolean };
  /** The placed order. Where the shopper leaves for another site to pay, it never settles. */
  checkout(order: OrderParams, options: CheckoutOptions): Promise<Order>;
  /** A rejection stops the order before anything is stored. */
  verifyPayment?(): Promise<unknown>;
  checkoutComplete?(): void;
  /** Once the shopper has been told why an order wasn't placed. */
  onAfterCheckoutError?(): void;
  /** Tells him in place of the checkout. */
  customErrorHandler?(failure: unknown): Promise<unknown>;
  readonly paymentInstruments?: readonly PaymentInstrument[];
}

/** What a page offers the form of a gateway. The form does without what the page hasn't. */
export interface GatewayFormHost {
  /** The chosen card goes into it: `updatePayment({ auth_capture: { payment_instrument } })`. */
  payment?: CartPayment;
  updatePayment?(changes: Partial<CartPayment>): void;
  /** Saves the step, on the turn after a card was chosen. */
  doSave?(): void;
  onShowCardForm?(): void;
  checkoutNewCreditCard?(success: boolean): void;
  toggleIsShowingAddCard?(isShowing: boolean): void;
  paymentContext?: 'checkout' | 'express';
  lastEditMode?: boolean;
}

export interface PaymentGatewayRegistration {
  name: string;
  key: PaymentType;
  /** Absent where there is nothing to fill in. */
  Form?: ComponentType<GatewayFormHost>;
  service: new (services: Services) => PaymentGatewayService;
  noSettingsRequired?: boolean;
  newCheckoutCssClass?: string;
  /** The gateway's own form saves, or offers gift cards. */
  hideSaveButton?: boolean;
  hideGiftCardLink?: boolean;
}

/** The first one of a key serves it. */
const GATEWAYS: readonly PaymentGatewayRegistration[] = [
  { name: 'Cash', key: 'cash', service: DefaultPayments, noSettingsRequired: true },
  { name: 'Credit Card', key: 'credit', service: DefaultPayments, noSettingsRequired: true },
  { name: 'Debit', key: 'debit', service: DefaultPayments, noSettingsRequired: true },
];

/** The ways to pay that this shop has. */
export class PaymentGateway {
  constructor(private readonly services: Services) {}

  get(key: string) {
    return GATEWAYS.find((gateway) => gateway.key === key);
  }

  getByName(name: string) {
    return GATEWAYS.find((gateway) => gateway.name === name);
  }

  all() {
    return [...GATEWAYS];
  }

  getService(key: string): PaymentGatewayService {
    const gateway = this.get(key);
    if (!gateway) throw new ReferenceError(`Could not find payment gateway, as specified by the key "${key}"`);
    return this.services.get(gateway.service);
  }
}
