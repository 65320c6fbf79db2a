import type { ComponentType } from 'react';
import type { Id } from '../../../shared/records/common';
import type { Order, OrderContact } from '../../../shared/records/order';
import type { CartPayment, GiftCard, PaymentContext, PaymentType } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import { builtInConfig } from '../../../shell/config/builtin/builtin';
import type { Services } from '../../../shell/services';
import type { RecaptchaSetup } from '../../account/login/recaptchaService';
import { builtInGateways } from '../builtIn/builtInGateways';
import { optionalGateways } from '../gateways/optionalGateways';

/** An order as it is placed: how it is paid, and what the checkout knows of it. */
export interface OrderParams extends Omit<CartPayment, 'gift_cards'> {
  cart_id: Id;
  gift_cards?: GiftCard[];
  /** For alcohol. */
  user_birthday?: string | null;
  delivery_address?: UserAddress;
  contact_info?: OrderContact;
  leave_unattended?: boolean;
  /** The page that follows in place of the confirmation. */
  postCheckoutRoute?: string;
}

export interface CheckoutOptions {
  /** The cart's payment as the server has just stored it. */
  response?: CartPayment;
  postCheckoutRoute?: string;
}

/** The token of a bot check that was passed. Nothing where payments have none. */
export type RecaptchaResult = { token: string; siteKey: string } | undefined;

/** Shows the bot check. A rejection says that the shopper has left it. */
export type ShowRecaptcha = (check: RecaptchaSetup) => unknown;

/** Who makes a payment ready and places the order. A gateway has what it needs of the optional members. */
export interface PaymentGatewayService {
  /** Observable. `ready`: an order can be paid so. `loaded`: the gateway's form has all that it needs. */
  readonly status: { loaded?: boolean; ready?: boolean };
  /** The placed order. Where the shopper leaves for another site to pay, it never settles. */
  checkout(order: OrderParams, options: CheckoutOptions): Promise<Order>;
  /** Gives what is paid with, where that is known only now. A rejection stops the order before anything is stored. */
  verifyPayment?(): Promise<Partial<CartPayment> | undefined>;
  checkoutComplete?(): void;
  /** Once the shopper has been told why an order wasn't placed. */
  onAfterCheckoutError?(): void;
  /** Tells him in place of the checkout, or leaves it to that. */
  customErrorHandler?(failure: unknown): Promise<unknown> | undefined;
  initializeRecaptcha?(show: ShowRecaptcha): Promise<RecaptchaResult>;
}

/** What a page offers the form of a gateway. The form does without what the page hasn't. */
export interface GatewayFormHost {
  /** The chosen card goes into it: `updatePayment({ auth_capture: { payment_instrument } })`. */
  payment?: Partial<CartPayment>;
  updatePayment?(changes: Partial<CartPayment>): void;
  /**
   * Saves the payment, once a card is chosen. The form says when it does so by itself, because its cards have come:
   * then nothing closes that the shopper has open, and no order gets another card.
   */
  doSave?(isByItself?: boolean): void;
  /** The form has shown what takes a new card. */
  onShowCardForm?(): void;
  /** An attempt to add a card has ended. */
  checkoutNewCreditCard?(success: boolean): void;
  /** The form takes a new card now, and shows nothing else. */
  toggleIsShowingAddCard?(isShowing: boolean): void;
  /** Where the form has no room for the bot check. */
  showRecaptcha?: ShowRecaptcha;
  /** There where the form offers gift cards itself. */
  addGiftCard?(): void;
  /** Stands where the page tells of faults. */
  onError?(error: { message: string }): void;
  paymentContext?: PaymentContext;
  /** The shopper has the form before him; it stays in the page when he hasn't. */
  lastEditMode?: boolean;
}

export interface PaymentGatewayRegistration {
  name: string;
  key: PaymentType;
  /** Absent where there is nothing to fill in. */
  Form?: ComponentType<GatewayFormHost>;
  service: new (services: Services) => PaymentGatewayService;
  /** There is nothing to choose: the step is done when this is the only way to pay. */
  noSettingsRequired?: boolean;
  /** The card is only given with the order: nobody waits for it before. */
  givesCardWithOrder?: boolean;
  /** The shopper can be made to pass the bot check before he adds a card. */
  supportsRecaptcha?: boolean;
  newCheckoutCssClass?: string;
  /** The gateway's own form saves, or offers gift cards. */
  hideSaveButton?: boolean;
  hideGiftCardLink?: boolean;
}

/** The ways to pay that this shop has. Of several gateways for the same way the first one serves it. */
export class PaymentGateway {
  private readonly gateways: readonly PaymentGatewayRegistration[] = [
    ...builtInGateways,
    // The configuration of a running shop can't change its build.
    ...builtInConfig.optionalComponents.flatMap((name) => optionalGateways[name] ?? []),
  ];

  constructor(private readonly services: Services) {}

  get(key: string) {
    return this.gateways.find((gateway) => gateway.key === key);
  }

  getByName(name: string) {
    return this.gateways.find((gateway) => gateway.name === name);
  }

  all() {
    return this.gateways.map((gateway) => ({ ...gateway }));
  }

  /** What there is to fill in, or nothing. */
  getForm(key: string) {
    return this.getRegistration(key).Form;
  }

  getService(key: string): PaymentGatewayService {
    return this.services.get(this.getRegistration(key).service);
  }

  private getRegistration(key: string) {
    const gateway = this.get(key);
    if (!gateway) throw new ReferenceError(`Could not find payment gateway, as specified by the key "${key}"`);
    return gateway;
  }
}
