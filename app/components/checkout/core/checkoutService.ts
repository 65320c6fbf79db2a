import { makeAutoObservable } from 'mobx';
import { ApiFailure, readApiError } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import { sameId } from '../../../shared/records/common';
import type { Order, OrderContact } from '../../../shared/records/order';
import type { CartPayment, PaymentInstrument } from '../../../shared/records/payment';
import type { Timeslot } from '../../../shared/records/store';
import type { User, UserAddress } from '../../../shared/records/user';
import { deferred } from '../../../shared/util/deferred';
import type { Services } from '../../../shell/services';
import { getBirthday } from '../../account/orders/edit/birthday';
import { type CheckoutContact, OrderChoices } from '../../cart/order/orderChoices';
import { createOrderSnapshot } from '../../cart/order/orderSnapshot';
import { isLocationComplete } from '../../context/addressRules/addressRules';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import type { PaymentGatewayService } from '../../payment/core/paymentGateway';
import { type PlaceOrderOptions, placeOrderFromPage } from '../placing/placeOrderFromPage';
import { withProfileContact } from '../steps/profileContact';
import { CHECKOUT_STEP_INITIAL_STATUS, type StepsStatuses } from './steps';

/** Request body of the cart validation. */
interface CartValidationPayload {
  cart_id?: number | string;
  timeslot?: Timeslot;
  user_birthday?: string;
  store?: User['store'];
  contact_info?: OrderContact;
  delivery_address?: UserAddress | null;
}

/** In milliseconds. Fees and taxes of a validated cart are trusted for this time. */
const VALIDATION_TTL = 60_000;

/** State and actions of the checkout. What the shopper enters for the order is in `OrderChoices`. */
export class CheckoutService {
  /** Shown above the steps. */
  error: string | null = null;
  stepsStatuses: StepsStatuses = CHECKOUT_STEP_INITIAL_STATUS;
  lastUsedPaymentInstrument: PaymentInstrument | null = null;
  /** True if the total comes from a server validation of the current cart. */
  isCartValidated = false;
  /** Timestamp in milliseconds. */
  private validatedAt = 0;
  /** True if the next validation has to recalculate the fees. */
  validateWithFees = true;
  /** True if the last validation failed without a verdict: lost response or server error. */
  hasValidationRequestFailed = false;
  private placing: Promise<Order> | undefined = undefined;
  private hideLoadingBar = () => {};

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'hideLoadingBar'>(this, { hideLoadingBar: false }, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.setLastUsedPaymentInstrument();
    });
    // The back/forward cache may restore the page as it was when the shopper left for PayPal.
    window.addEventListener('pageshow', ({ persisted }) => persisted && this.handlePlacingEnd());
  }

  private get choices() {
    return this.services.get(OrderChoices);
  }

  get fulfillmentType() {
    return this.services.auth.getContext().intent;
  }

  // Contact, address and payment

  setError(failure: unknown) {
    this.error = failure ? getErrorText(failure) : null;
  }

  /** Person who picks the order up: the entered contact, or the one of the edited order, or the shopper. */
  get contact(): CheckoutContact | null {
    const { auth, cartService } = this.services;
    const { user } = auth;
    const entered = this.choices.current.contact;
    if (entered || !user) return entered;
    const { delivery_address: ordered, ext_data } = cartService.getCartOrder() ?? {};
    const { first_name, last_name, phone_number } = withProfileContact(this.services, ordered ?? {});
    return {
      primary_number_key: user.primary_number_key,
      phone_number: ext_data?.phone_number ?? phone_number,
      first_name,
      last_name,
    };
  }

  /** Contact for questions about the order. */
  get contactInfo(): OrderContact {
    const { first_name, last_name, phone_number } =
      (this.services.auth.intent.pickup() ? this.contact : this.deliveryAddress) ?? {};
    return { first_name, last_name, phone_number };
  }

  setContact(contact: CheckoutContact) {
    this.choices.update({ contact });
  }

  async fetchContact() {
    await this.services.auth.getProfile();
    return this.contact;
  }

  get deliveryAddress() {
    return this.choices.current.deliveryAddress;
  }

  setDeliveryAddress(deliveryAddress: UserAddress | null) {
    this.choices.update({ deliveryAddress });
  }

  get addressDraft() {
    return this.choices.current.addressDraft;
  }

  setAddressDraft(addressDraft?: UserAddress) {
    this.choices.update({ addressDraft });
  }

  /**
   * Delivery address of the edited order, unless the context has changed since; otherwise the address of the context.
   */
  async getSelectedDeliveryAddress(forceAddressBook = false): Promise<UserAddress | undefined> {
    const { addressList, auth, cartService, config } = this.services;
    const { delivery_address } = cartService.getCartOrder() ?? {};
    if (!forceAddressBook && delivery_address && this.matchesContextAddress(delivery_address)) return delivery_address;
    const addresses = await addressList.fetchAddresses();
    if (!config.enableMultipleDeliveryAddresses) return addresses[0];
    return addresses.find(({ id }) => sameId(id, auth.getContext().address_id));
  }

  /** False if another address was chosen after the order was placed. */
  private matchesContextAddress(address: UserAddress) {
    const { auth } = this.services;
    const [chosen, ordered] = [auth.getContext(), auth.getContextFromAddress(address)];
    return (['address_id', 'deliveryPostalCode', 'street_address'] as const).every(
      (part) => !chosen[part] || !ordered[part] || String(chosen[part]) === String(ordered[part]),
    );
  }

  get orderDeliveryInstructions() {
    return this.choices.current.orderDeliveryInstructions;
  }

  setOrderDeliveryInstructions(leaveUnattended: boolean | null) {
    this.choices.update({ orderDeliveryInstructions: { leaveUnattended } });
  }

  clearOrderDeliveryInstructions() {
    this.setOrderDeliveryInstructions(null);
  }

  /** `undefined` until the shopper has chosen. An edited order keeps its value. */
  get leaveUnattended(): boolean | undefined {
    const { auth, cartService } = this.services;
    if (!this.orderDeliveryInstructions || !auth.intent.delivery()) return undefined;
    const { leaveUnattended } = this.orderDeliveryInstructions;
    const ordered = cartService.getCartOrder()?.leave_unattended;
    // Alcohol can't be left unattended.
    return ordered ?? (leaveUnattended === null ? undefined : leaveUnattended && !cartService.getHasAlcohol());
  }

  setStepStatus(step: keyof StepsStatuses, valid: boolean) {
    if (this.stepsStatuses[step].valid !== valid) this.stepsStatuses = { ...this.stepsStatuses, [step]: { valid } };
  }

  setLastUsedPaymentInstrument(instrument: PaymentInstrument | null = null) {
    this.lastUsedPaymentInstrument = instrument;
  }

  get isBillingAddressSameAsDelivery() {
    return this.choices.current.isBillingAddressSameAsDelivery;
  }

  setBillingAddressSameAsDelivery(isBillingAddressSameAsDelivery: boolean) {
    this.choices.update({ isBillingAddressSameAsDelivery });
  }

  isBillingAddressValid(address?: UserAddress) {
    return (this.fulfillmentType === 'delivery' && this.isBillingAddressSameAsDelivery) || isLocationComplete(address);
  }

  /** Depends on the configuration and on a card payment. False if the payment of an edited order is read-only. */
  get requiresBillingAddress() {
    const { cartService, config, get } = this.services;
    if (config.modifyOrder.readOnlyPayment && cartService.getCartOrder()) return false;
    return config.enableBillingInformation && get(CartPaymentStore).payment?.payment_type === 'auth_capture';
  }

  /** For deliveries the delivery address may be used instead. */
  get isBillingAddressMissing() {
    return this.requiresBillingAddress && !this.isBillingAddressValid(this.services.auth.user?.billing_address);
  }

  // Cart validation

  /** Call after a change of store, timeslot or address. */
  handleCartCompareChange(shouldRecalculateFees?: boolean) {
    if (!shouldRecalculateFees) return;
    this.validateWithFees = true;
    this.isCartValidated = false;
  }

  /** A method, not a getter: MobX can't observe the time. */
  isRecentlyValidated() {
    return this.isCartValidated && Date.now() - this.validatedAt < VALIDATION_TTL;
  }

  setCartValidated(isValidated: boolean) {
    this.isCartValidated = isValidated;
  }

  private getValidationPayload(): CartValidationPayload {
    const { fulfillmentType } = this;
    const { auth, cartService, config, reservationService } = this.services;
    return {
      timeslot: reservationService.reservation?.timeslot,
      ...(cartService.getHasAlcohol() &&
        config.alcoholCompliance.enabled && { user_birthday: getBirthday(this.services) }),
      ...(fulfillmentType === 'pickup' && {
        store: auth.user?.store,
        contact_info: this.contactInfo,
      }),
      ...(fulfillmentType === 'delivery' && { delivery_address: this.deliveryAddress }),
      cart_id: cartService.getCartId(),
    };
  }

  /**
   * Validates the cart on the server, which also calculates the total. Resolves to `false` if required data is missing.
   * Rejects if the cart can't be ordered; the shopper has then seen the reason.
   */
  async validateCart(withFees = false): Promise<boolean> {
    const { auth, cartService, config } = this.services;
    const payload = this.getValidationPayload();
    const { delivery_address: address } = payload;
    const isUnlinked = config.trellisco.enableAccountLinking && !auth.user?.tl_linked;
    const isIncomplete = address && !(address.address1 && address.postal_code);
    if (isUnlinked || isIncomplete || Object.values(payload).some((value) => value == null)) return false;
    try {
      const { leaveUnattended: leave_unattended } = this;
      await cartService.validateCart({ with_fees: withFees, ...payload, leave_unattended });
      this.handleValidationResult(true);
      return true;
    } catch (failure) {
      this.handleValidationResult(false, failure);
      throw failure;
    }
  }

  /** `failure` is an `ApiFailure` only if no reason was shown in a dialog. */
  private handleValidationResult(isValid: boolean, failure?: unknown) {
    this.isCartValidated = isValid;
    if (this.hasValidationRequestFailed) this.error = null;
    this.hasValidationRequestFailed = failure instanceof ApiFailure;
    if (this.hasValidationRequestFailed) this.setError(failure);
    if (isValid) this.validatedAt = Date.now();
    if (isValid) this.validateWithFees = false;
    else this.logCheckoutErrorAnalytics(failure);
  }

  // Placing the order

  /** Places the order as currently shown. Calls share one pending order. */
  performCheckout(payment: CartPayment, gateway: PaymentGatewayService, options: PlaceOrderOptions): Promise<Order> {
    if (this.placing) return this.placing;
    this.choices.startOrdering(createOrderSnapshot(this.services), options.postCheckoutRoute);
    const placing = placeOrderFromPage(this.services, payment, gateway, options).finally(() => {
      if (this.placing === placing) this.handlePlacingEnd();
    });
    this.placing = placing;
    const loadingBar = deferred();
    this.hideLoadingBar = loadingBar.resolve;
    void this.services.rootScope.withLoadingBar(loadingBar.promise);
    return placing;
  }

  get isPlacingOrder() {
    return Boolean(this.placing);
  }

  private handlePlacingEnd() {
    this.placing = undefined;
    this.hideLoadingBar();
    this.choices.endOrdering();
  }

  handleOrderPlaced({ id }: Order) {
    this.isCartValidated = false;
    this.choices.handleOrderPlaced(id);
    this.services.get(CartPaymentStore).clear();
  }

  logCheckoutErrorAnalytics(failure: unknown) {
    const { analytics, router } = this.services;
    const { status, error, message, requestId } = readApiError(failure);
    analytics.logSegmentEvent('error.modal.open', {
      state: router.globals.current.name,
      status,
      error,
      message,
      request_id: requestId,
    });
  }
}
