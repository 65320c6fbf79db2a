import { makeAutoObservable } from 'mobx';
import { sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { isAddressComplete } from '../../context/addressRules/addressRules';
import { isAvailable } from '../../context/timeslots/timeslotEntry';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import { type StepName, getOrderedSteps } from './stepOrder';

const { BANNER, CART, CONTACT, DELIVERY, ORDER_DELIVERY_INSTRUCTIONS, PAYMENT, PICKUP, SCHEDULE } = CHECKOUT_STEPS;

/** The steps of a checkout: which there are, what is missing in them, and which one is open. */
export class StepsState {
  /** At most one is. */
  open: StepName | null = null;
  /** The first one has opened, or none has to. */
  isInitialized = false;
  /** Why orders can't be brought to the address; an empty text when the shopper knows. */
  addressError: string | undefined = undefined;
  /** Several of the retailer's brands deliver there, and the shopper hasn't chosen. */
  isBannerMissing = false;
  /** The shopper has said that he wants this very store: everybody begins with the same one. */
  isStoreConfirmed: boolean;
  /** The shopper has opened the step himself. */
  private isOpenedByShopper = false;
  /** He was at it when another one had to open. */
  private interrupted: StepName | null = null;
  private readonly configured;

  constructor(private readonly services: Services) {
    this.configured = getOrderedSteps(services.config.newCheckoutFlow.checkoutPage.stepsOrder);
    this.isStoreConfirmed = services.get(CheckoutService).stepsStatuses.pickup.valid;
    makeAutoObservable<this, 'configured'>(this, { configured: false }, { deep: false });
  }

  /** Those that the shopper's way of shopping needs. */
  get all() {
    const { auth, config } = this.services;
    const isNeeded: Partial<Record<StepName, boolean>> = {
      [PICKUP]: auth.intent.pickup(),
      [CONTACT]: auth.intent.pickup(),
      [DELIVERY]: auth.intent.delivery(),
      [ORDER_DELIVERY_INSTRUCTIONS]: auth.intent.delivery(),
      [BANNER]: auth.intent.delivery() && config.multipleBanners.enabled,
    };
    return this.configured.filter(({ name }) => isNeeded[name] ?? true);
  }

  get names(): readonly StepName[] {
    return this.all.map(({ name }) => name);
  }

  getOptions(step: StepName) {
    return this.all.find(({ name }) => name === step)?.options;
  }

  /** Whether nothing is missing in a step. */
  get isDone(): Record<StepName, boolean> {
    const { config, get, reservationService } = this.services;
    const { contact, deliveryAddress, isBillingAddressMissing, orderDeliveryInstructions } = get(CheckoutService);
    const { reservation } = reservationService;
    const { first_name = '', last_name = '', phone_number } = contact ?? {};
    const hasName = [first_name, last_name].every((name) => name && name.length <= config.maxNameLength);
    return {
      [BANNER]: !this.isBannerMissing,
      [CART]: true,
      [CONTACT]: Boolean(hasName && phone_number),
      [DELIVERY]: this.addressError === undefined && isAddressComplete(deliveryAddress ?? {}),
      [ORDER_DELIVERY_INSTRUCTIONS]: typeof orderDeliveryInstructions?.leaveUnattended === 'boolean',
      [PAYMENT]: Boolean(this.paymentStatus?.ready) && !isBillingAddressMissing,
      [PICKUP]: this.isStoreChosen,
      [SCHEDULE]: Boolean(reservation?.id && isAvailable(reservation)),
    };
  }

  private get paymentStatus() {
    const { get } = this.services;
    const type = get(CartPaymentStore).payment?.payment_type;
    const gateways = get(PaymentGateway);
    return type && gateways.get(type) ? gateways.getService(type).status : undefined;
  }

  /** The shopper's cards are on their way: he may have all that is missing. */
  get isPaymentLoading() {
    const { paymentStatus: status } = this;
    return Boolean(status && !status.ready && (!status.loaded || this.services.storedCards.cards.length));
  }

  private get isStoreChosen() {
    const { auth, cartService, config } = this.services;
    const { has_changed_store: hasChosen, store } = auth.user ?? {};
    // A placed order has its store.
    if (cartService.getCartOrder()) return Boolean(store?.id);
    const isFirst = sameId(store?.id, config.defaultStoreID);
    return Boolean(store?.id) && (!isFirst || (Boolean(hasChosen) && this.isStoreConfirmed));
  }

  /** The first one in which something is missing. */
  get missing(): StepName | null {
    return this.names.find((name) => !this.isDone[name]) ?? null;
  }

  /** What an order can't do without, shown or not. */
  get isComplete() {
    const needed = this.services.auth.intent.pickup()
      ? [CONTACT, PICKUP, SCHEDULE, PAYMENT]
      : [DELIVERY, SCHEDULE, PAYMENT, ...this.names.filter((name) => name === ORDER_DELIVERY_INSTRUCTIONS)];
    return needed.every((name) => this.isDone[name]);
  }

  /** Something is missing before it. */
  isDisabled(step: StepName) {
    const { missing, names } = this;
    return missing !== null && names.indexOf(missing) < names.indexOf(step);
  }

  edit(step: StepName, isWanted = true) {
    this.open = step;
    this.isOpenedByShopper = isWanted;
  }

  /** Something has happened that he must see to first. */
  interrupt(step: StepName) {
    if (this.open !== step && this.isOpenedByShopper) this.interrupted = this.open;
    this.edit(step, false);
  }

  close() {
    this.open = null;
  }

  openNext() {
    const { interrupted, missing } = this;
    this.isInitialized = true;
    if (missing) return this.edit(missing, false);
    this.interrupted = null;
    if (interrupted) this.edit(interrupted);
    else this.close();
  }

  /** For what a step has done by itself: the shopper stays where he is. */
  openNextAfter(step: StepName) {
    if (this.open === step && !this.isOpenedByShopper) this.openNext();
  }
}
