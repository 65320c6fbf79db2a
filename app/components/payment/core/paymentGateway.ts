import type { ComponentType } from 'react';
import type { CartPayment, PaymentContext, PaymentType } from '../../../shared/records/payment';
import { builtInConfig } from '../../../shell/config/builtin/builtin';
import type { Services } from '../../../shell/services';
import type { RecaptchaSetup } from '../../account/login/recaptchaService';
import { builtInGateways } from '../builtIn/builtInGateways';
import { optionalGateways } from '../gateways/optionalGateways';
import { DefaultPayments } from './defaultPayments';

/** `undefined` if payments have no reCAPTCHA. */
export type RecaptchaResult = { token: string; siteKey: string } | undefined;

/** Shows the reCAPTCHA. Rejects if the shopper closes it. */
export type ShowRecaptcha = (check: RecaptchaSetup) => unknown;

/** Service of a payment type. While the checkout places an order, it calls the methods from top to bottom. */
export interface PaymentGatewayService {
  /** Observable. `ready`: an order can be placed. `loaded`: the form has loaded its data. */
  readonly status: { loaded?: boolean; ready?: boolean };
  /** Returns payment data that is only available when the order is placed. Rejects to stop the order. */
  verifyPayment?(): Promise<Partial<CartPayment> | undefined>;
  /**
   * Called with the saved payment, before the order is sent. If the shopper pays on the provider's site, `openPage`
   * leads there and stays pending; the order is placed after the return.
   */
  checkout?(saved: CartPayment, openPage: (url: string) => Promise<never>): Promise<unknown>;
  /** Called after the order was placed. */
  checkoutComplete?(): void;
  /** Called if the order was not placed. Shows the error, or returns `undefined` to leave it to the checkout. */
  customErrorHandler?(failure: unknown): Promise<unknown> | undefined;
  /** Called after the shopper has seen why the order was not placed. */
  onAfterCheckoutError?(): void;
  /** Used by the form of the gateway when a card is added. */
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
  paymentContext?: PaymentContext;
  /** True while the form is visible. It stays mounted while its step is closed. */
  lastEditMode?: boolean;
}

export interface PaymentGatewayRegistration {
  key: PaymentType;
  /** `undefined` if the payment type needs no input. */
  Form?: ComponentType<GatewayFormHost>;
  service: new (services: Services) => PaymentGatewayService;
  /** If this is the only payment type, the payment step is complete without any input. */
  noSettingsRequired?: boolean;
  /**
   * The card is selected in the provider's form and only known when the order is placed: until then, the payment record
   * has a `payment_instrument` without digits. The selection ends with the form. A new one selects the first stored card.
   */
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

  /** `undefined` if the payment type needs no input. */
  getForm(key: string) {
    return this.getRegistration(key).Form;
  }

  getService(key: string): PaymentGatewayService {
    return this.services.get(this.getRegistration(key).service);
  }

  /**
   * Returns the service that charges the cart. An edited order keeps its card until the shopper saves another one. While
   * that card is shown, the gateway's form isn't needed, and may have another one or none selected.
   */
  getCartService({ auth_capture, payment_type }: CartPayment): PaymentGatewayService {
    const { cartService, get } = this.services;
    const isCardShown = cartService.getCartOrder() && auth_capture?.payment_instrument?.last_four_digits;
    const keepsCard = this.get(payment_type)?.providesCardWithOrder && isCardShown;
    return keepsCard ? get(DefaultPayments) : this.getService(payment_type);
  }

  private getRegistration(key: string) {
    const gateway = this.get(key);
    if (!gateway) throw new ReferenceError(`Could not find payment gateway, as specified by the key "${key}"`);
    return gateway;
  }
}
