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

/** Request body of an order. */
export interface OrderParams extends Omit<CartPayment, 'gift_cards'> {
  cart_id: Id;
  gift_cards?: GiftCard[];
  /** Required for alcohol. */
  user_birthday?: string | null;
  delivery_address?: UserAddress;
  contact_info?: OrderContact;
  leave_unattended?: boolean;
  /** Opens instead of the confirmation page. */
  postCheckoutRoute?: string;
}

export interface CheckoutOptions {
  /** Response to the last `PUT /cart/payment`. */
  response?: CartPayment;
  postCheckoutRoute?: string;
}

/** `undefined` if payments have no reCAPTCHA. */
export type RecaptchaResult = { token: string; siteKey: string } | undefined;

/** Shows the reCAPTCHA. Rejects if the shopper closes it. */
export type ShowRecaptcha = (check: RecaptchaSetup) => unknown;

/** Service of a payment type: prepares the payment and places the order. */
export interface PaymentGatewayService {
  /** Observable. `ready`: an order can be placed. `loaded`: the form has loaded its data. */
  readonly status: { loaded?: boolean; ready?: boolean };
  /** Resolves to the placed order. Stays pending if the shopper is redirected to another site. */
  checkout(order: OrderParams, options: CheckoutOptions): Promise<Order>;
  /** Returns payment data that is only available when the order is placed. Rejects to stop the order. */
  verifyPayment?(): Promise<Partial<CartPayment> | undefined>;
  checkoutComplete?(): void;
  /** Called after the shopper has seen why the order was not placed. */
  onAfterCheckoutError?(): void;
  /** Shows the error itself, or returns `undefined` to leave it to the checkout. */
  customErrorHandler?(failure: unknown): Promise<unknown> | undefined;
  initializeRecaptcha?(show: ShowRecaptcha): Promise<RecaptchaResult>;
}

/** Props that a page passes to the form of a gateway. All are optional: the form has to work without them. */
export interface GatewayFormHost {
  /** To select a card, call `updatePayment({ auth_capture: { payment_instrument } })`. */
  payment?: Partial<CartPayment>;
  updatePayment?(changes: Partial<CartPayment>, isAutomatic?: boolean): void;
  /**
   * Saves the payment after a card was selected. `isAutomatic`: the form selected the card after loading. The page then
   * keeps open steps open and doesn't change the card of an order.
   */
  doSave?(isAutomatic?: boolean): void;
  /** The fields for a new card are visible. */
  onShowCardForm?(): void;
  /** An attempt to add a card has ended. */
  checkoutNewCreditCard?(success: boolean): void;
  /** `true`: the form shows only the fields for a new card. */
  toggleIsShowingAddCard?(isShowing: boolean): void;
  /** Shows the reCAPTCHA outside of the form. */
  showRecaptcha?: ShowRecaptcha;
  /** Opens the gift card dialog, for forms with their own gift card button. */
  addGiftCard?(): void;
  /** Shows an error on the page. */
  onError?(error: { message: string }): void;
  paymentContext?: PaymentContext;
  /** True while the form is visible. It stays mounted while its step is closed. */
  lastEditMode?: boolean;
}

export interface PaymentGatewayRegistration {
  name: string;
  key: PaymentType;
  /** `undefined` if the payment type needs no input. */
  Form?: ComponentType<GatewayFormHost>;
  service: new (services: Services) => PaymentGatewayService;
  /** If this is the only payment type, the payment step is complete without any input. */
  noSettingsRequired?: boolean;
  /** The card is only known when the order is placed, so the step is complete without one. */
  providesCardWithOrder?: boolean;
  /** The form can show a reCAPTCHA before a card is added. */
  supportsRecaptcha?: boolean;
  newCheckoutCssClass?: string;
  /** The form has its own button for this. */
  hideSaveButton?: boolean;
  hideGiftCardLink?: boolean;
}

/** Registry of the payment types of this build. The first gateway for a type is used. */
export class PaymentGateway {
  private readonly gateways: readonly PaymentGatewayRegistration[] = [
    ...builtInGateways,
    // From the build, because the runtime configuration can't add code.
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

  /** `undefined` if the payment type needs no input. */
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
