import { makeAutoObservable } from 'mobx';
import { sameId } from '../../../shared/records/common';
import type { CardPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { isAddressComplete } from '../../context/addressRules/addressRules';
import { isAvailable } from '../../context/timeslots/timeslotEntry';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import { getOrderedSteps, type StepName } from './stepOrder';

const { BANNER, CART, CONTACT, DELIVERY, ORDER_DELIVERY_INSTRUCTIONS, PAYMENT, PICKUP, SCHEDULE } = CHECKOUT_STEPS;

/** Which steps exist, which are complete and which one is open. */
export class StepsState {
  /** At most one step is open. */
  open: StepName | null = null;
  /** True after the first `openNext`. */
  isInitialized = false;
  /** Why orders can't be delivered to the address. Empty if the shopper has already seen the reason. */
  addressError: string | undefined = undefined;
  /** True if several banners deliver to the address and the shopper has not chosen one. */
  isBannerMissing = false;
  /** True if the shopper has confirmed the store. Needed because new shoppers start with the default store. */
  isStoreConfirmed: boolean;
  /** True if the shopper has opened the current or last step, and has neither saved nor cancelled it. */
  isOpenedByShopper = false;
  /** The step that the shopper had opened before `interrupt`. */
  private interrupted: StepName | null = null;
  /** Chosen before this page was opened. If it was selected in a gateway's form, the shopper has to select it again. */
  private readonly previousCard: CardPayment | undefined;
  private readonly configured;

  constructor(private readonly services: Services) {
    this.configured = getOrderedSteps(services.config.newCheckoutFlow.checkoutPage.stepsOrder);
    this.isStoreConfirmed =
      services.get(CheckoutService).stepsStatuses.pickup.valid ||
      Boolean(services.get(OrderChoices).current.isStoreConfirmed);
    this.previousCard = services.get(OrderChoices).current.payment.auth_capture;
    makeAutoObservable<this, 'configured'>(this, { configured: false }, { deep: false });
  }

  /** Steps for the current shopping mode. */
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

  /** True for complete steps. */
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
      [PAYMENT]: Boolean(this.paymentStatus?.ready) && !this.isCardLost && !isBillingAddressMissing,
      [PICKUP]: this.isStoreChosen,
      [SCHEDULE]: Boolean(reservation?.id && isAvailable(reservation)),
    };
  }

  private get paymentStatus() {
    const { get } = this.services;
    const { payment } = get(CartPaymentStore);
    const gateways = get(PaymentGateway);
    return payment && gateways.get(payment.payment_type) ? gateways.getCartService(payment).status : undefined;
  }

  private get isCardLost() {
    const { get } = this.services;
    const { auth_capture: card, payment_type = '' } = get(CartPaymentStore).payment ?? {};
    return Boolean(card && card === this.previousCard && get(PaymentGateway).get(payment_type)?.providesCardWithOrder);
  }

  /** True while stored cards are loading. One of them may complete the step. */
  get isPaymentLoading() {
    const { paymentStatus: status } = this;
    return Boolean(status && !status.ready && (!status.loaded || this.services.storedCards.cards.length));
  }

  private get isStoreChosen() {
    const { auth, cartService, config } = this.services;
    const { has_changed_store: hasChangedStore, store } = auth.user ?? {};
    // An edited order already has a store.
    if (cartService.getCartOrder()) return Boolean(store?.id);
    const isDefaultStore = sameId(store?.id, config.defaultStoreID);
    return Boolean(store?.id) && (!isDefaultStore || (Boolean(hasChangedStore) && this.isStoreConfirmed));
  }

  /** The first incomplete step. */
  get missing(): StepName | null {
    return this.names.find((name) => !this.isDone[name]) ?? null;
  }

  /** Includes required steps that are not configured and therefore not shown. */
  get isComplete() {
    const needed = this.services.auth.intent.pickup()
      ? [CONTACT, PICKUP, SCHEDULE, PAYMENT]
      : [DELIVERY, SCHEDULE, PAYMENT, ...this.names.filter((name) => name === ORDER_DELIVERY_INSTRUCTIONS)];
    return needed.every((name) => this.isDone[name]);
  }

  /** True if an earlier step is incomplete. */
  isDisabled(step: StepName) {
    const { missing, names } = this;
    return missing !== null && names.indexOf(missing) < names.indexOf(step);
  }

  confirmStore() {
    this.isStoreConfirmed = true;
    this.services.get(OrderChoices).update({ isStoreConfirmed: true });
  }

  edit(step: StepName, isOpenedByShopper = true) {
    this.open = step;
    this.isOpenedByShopper = isOpenedByShopper;
  }

  /** Opens a step that needs attention. `openNext` returns to the previous one. */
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
    if (interrupted) return this.edit(interrupted);
    this.close();
    this.isOpenedByShopper = false;
  }

  /** For steps that the shopper has saved or cancelled. Another one that he has opened since stays open. */
  openNextFrom(step: StepName) {
    const { isOpenedByShopper, open } = this;
    if (!open || open === step || !isOpenedByShopper || this.isDisabled(open)) this.openNext();
  }

  /** For steps completed automatically. A step that the shopper has opened stays open. */
  openNextAfter(step: StepName) {
    if (this.open === step && !this.isOpenedByShopper) this.openNext();
  }
}
