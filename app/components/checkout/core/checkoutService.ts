import { makeAutoObservable } from 'mobx';
import { ApiFailure, readApiError } from '../../../platform/http/apiFailure';
import { sameId } from '../../../shared/records/common';
import type { Order, OrderContact } from '../../../shared/records/order';
import type { CartPayment, PaymentInstrument } from '../../../shared/records/payment';
import type { Timeslot } from '../../../shared/records/store';
import type { User, UserAddress } from '../../../shared/records/user';
import { deferred } from '../../../shell/rootScope';
import type { Services } from '../../../shell/services';
import { getBirthday } from '../../account/orders/edit/birthday';
import { Orders } from '../../account/orders/orders';
import { isLocationComplete } from '../../context/addressRules/addressRules';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import type { PaymentGatewayService } from '../../payment/core/paymentGateway';
import { withProfileContact } from '../steps/profileContact';
import { type CheckoutContact, OrderChoices } from './orderChoices';
import { type PlaceOrderOptions, placeOrder } from './placeOrder';
import { createOrderSnapshot } from './orderSnapshot';
import { CHECKOUT_STEP_INITIAL_STATUS, type StepsStatuses } from './steps';
import { texts } from './texts';

/** What the server checks a cart against. */
interface CartValidationPayload {
  cart_id?: number | string;
  timeslot?: Timeslot;
  user_birthday?: string;
  store?: User['store'];
  contact_info?: OrderContact;
  delivery_address?: UserAddress | null;
}

/** Milliseconds in which fees and taxes stay as they are. */
const VALIDATION_TTL = 60_000;

/** What the shopper settles on his way to an order. His choices stand in `OrderChoices`. */
export class CheckoutService {
  /** Stands above the steps. */
  error: string | null = null;
  stepsStatuses: StepsStatuses = CHECKOUT_STEP_INITIAL_STATUS;
  lastUsedPaymentInstrument: PaymentInstrument | null = null;
  /** The total is the server's, for this cart as it is. */
  isCartValidated = false;
  /** When that was: in milliseconds. */
  private validatedAt = 0;
  /** The next check works out the fees anew. */
  validateWithFees = true;
  /** The last check got no answer. */
  hasValidationRequestFailed = false;
  private placing: Promise<Order> | undefined = undefined;
  private hideLoadingBar = () => {};

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'hideLoadingBar'>(this, { hideLoadingBar: false }, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.setLastUsedPaymentInstrument();
    });
    // Back from the page of a way to pay the browser may show this one as it was left.
    window.addEventListener('pageshow', ({ persisted }) => persisted && this.handlePlacingEnd());
  }

  private get choices() {
    return this.services.get(OrderChoices);
  }

  get fulfillmentType() {
    return this.services.auth.getContext().intent;
  }

  // What the steps settle

  setError(failure: unknown) {
    this.error = failure ? readApiError(failure).message || texts.defaultErrorMessage : null;
  }

  /** Who fetches the order: the shopper himself, unless he has named somebody else. A placed order knows it. */
  get contact(): CheckoutContact | null {
    const { auth, cartService } = this.services;
    const { user } = auth;
    const named = this.choices.current.contact;
    if (named || !user) return named;
    const { delivery_address: ordered, ext_data } = cartService.getCartOrder() ?? {};
    const { first_name, last_name, phone_number } = withProfileContact(this.services, ordered ?? {});
    return {
      primary_number_key: user.primary_number_key,
      phone_number: ext_data?.phone_number ?? phone_number,
      first_name,
      last_name,
    };
  }

  /** Who is reached about the order. */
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

  /** Where the order goes: the placed one that is being changed, or the address that the shopper shops for. */
  async getSelectedDeliveryAddress(forceAddressBook = false): Promise<UserAddress | undefined> {
    const { addressList, auth, cartService, config } = this.services;
    const { delivery_address } = cartService.getCartOrder() ?? {};
    if (!forceAddressBook && delivery_address && this.matchesContextAddress(delivery_address)) return delivery_address;
    const addresses = await addressList.fetchAddresses();
    if (!config.enableMultipleDeliveryAddresses) return addresses[0];
    return addresses.find(({ id }) => sameId(id, auth.getContext().address_id));
  }

  /** Who changes an order may have chosen another address for it since. */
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

  /** Nothing before the shopper has answered. An order that is being changed stays as it was. */
  get leaveUnattended(): boolean | undefined {
    const { auth, cartService } = this.services;
    if (!this.orderDeliveryInstructions || !auth.intent.delivery()) return undefined;
    const { leaveUnattended } = this.orderDeliveryInstructions;
    const ordered = cartService.getCartOrder()?.leave_unattended;
    // Alcohol is never left at the door.
    return ordered ?? (leaveUnattended === null ? undefined : leaveUnattended && !cartService.getHasAlcohol());
  }

  setStepStatus(step: keyof StepsStatuses, valid: boolean) {
    if (this.stepsStatuses[step].valid !== valid) this.stepsStatuses = { ...this.stepsStatuses, [step]: { valid } };
  }

  setLastUsedPaymentInstrument(instrument: PaymentInstrument | null = null) {
    this.lastUsedPaymentInstrument = instrument;
  }

  getLastUsedPaymentInstrument() {
    return this.lastUsedPaymentInstrument;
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

  /** Cards need a billing address where the retailer asks for it. How a placed order is paid may be settled. */
  get requiresBillingAddress() {
    const { cartService, config, get } = this.services;
    if (config.modifyOrder.readOnlyPayment && cartService.getCartOrder()) return false;
    return config.enableBillingInformation && get(CartPaymentStore).payment?.payment_type === 'auth_capture';
  }

  /** The address of a delivery may do, but not that of a pickup. */
  get isBillingAddressMissing() {
    return this.requiresBillingAddress && !this.isBillingAddressValid(this.services.auth.user?.billing_address);
  }

  // Whether the cart can be ordered

  /** Another store, time or address has been chosen. */
  handleCartCompareChange(shouldRecalculateFees?: boolean) {
    if (!shouldRecalculateFees) return;
    this.validateWithFees = true;
    this.isCartValidated = false;
  }

  /** A method: the time goes on without telling anybody. */
  isRecentlyValidated() {
    return this.isCartValidated && Date.now() - this.validatedAt < VALIDATION_TTL;
  }

  setCartValidated(isValidated: boolean) {
    this.isCartValidated = isValidated;
  }

  getValidationPayload(fulfillmentType = this.fulfillmentType): CartValidationPayload {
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
   * Has the server check the cart and work out what it costs. False when something that it needs is still missing;
   * rejects when the cart can't be ordered, which the shopper has been told.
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

  /** Whatever has a reason has been told in a window: then the failure is just false. */
  private handleValidationResult(isValid: boolean, failure?: unknown) {
    this.isCartValidated = isValid;
    if (this.hasValidationRequestFailed) this.error = null;
    this.hasValidationRequestFailed = failure instanceof ApiFailure;
    if (this.hasValidationRequestFailed) this.setError(failure);
    if (isValid) this.validatedAt = Date.now();
    if (isValid) this.validateWithFees = false;
    else this.logCheckoutErrorAnalytics(failure);
  }

  // The order

  /** Places the order that the shopper has before him now. A second press joins the first. */
  performCheckout(payment: CartPayment, gateway: PaymentGatewayService, options: PlaceOrderOptions): Promise<Order> {
    if (this.placing) return this.placing;
    this.choices.startOrdering(createOrderSnapshot(this.services), options.postCheckoutRoute);
    const placing = placeOrder(this.services, payment, gateway, options).finally(() => {
      if (this.placing === placing) this.handlePlacingEnd();
    });
    this.placing = placing;
    const cover = deferred();
    this.hideLoadingBar = cover.resolve;
    void this.services.rootScope.withLoadingBar(cover.promise);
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

  /** The way through the order history. */
  get orderPaginationStack() {
    return this.services.get(Orders).orderPaginationStack;
  }
}
