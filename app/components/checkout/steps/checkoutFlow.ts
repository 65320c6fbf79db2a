import { compareStructural, reaction, when } from 'mobx';
import { trackFulfillmentEdit } from '../../../analytics/flows/trackCheckout';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { getFormError } from '../../../shared/forms/errorText';
import { sameId } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { UserAddress } from '../../../shared/records/user';
import { deferred } from '../../../shared/util/deferred';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { refreshCart } from '../../cart/core/refreshCart';
import type { CheckoutContact } from '../../cart/order/orderChoices';
import { areAddressesSame } from '../../context/addressRules/addressRules';
import { TimeslotComparison } from '../../context/timeslots/timeslotComparison';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS, type CheckoutStepName } from '../core/steps';
import { CartValidator } from './cartValidator';
import { applyAddressNote, applyCartNote } from './deliveryNote';
import { changePickupStore, releaseReservation } from './fulfillmentChanges';
import { askForRequirements, checkDeliveryArea, loadSteps } from './loadSteps';
import type { StepName } from './stepOrder';
import { StepsState } from './stepsState';
import { texts } from './texts';

const { BANNER, CONTACT, DELIVERY, ORDER_DELIVERY_INSTRUCTIONS, PAYMENT, PICKUP, SCHEDULE } = CHECKOUT_STEPS;

/**
 * In milliseconds: how long all steps have to be closed before `initialStep` opens; maximum time of the loading bar;
 * how long to wait for stored cards before the payment step opens.
 */
const [SETTLE_DELAY, MAX_LOADING_TIME, CARDS_TIMEOUT] = [1000, 5000, 2000];

/** Coordinates the steps of the checkout page. The forms report what they have saved. */
export class CheckoutFlow {
  readonly steps: StepsState;
  readonly validator: CartValidator;
  private readonly checkout: CheckoutService;
  /** The shopper opened the checkout to change the payment. */
  readonly startsWithPayment: boolean;
  private disposers: (() => void)[] = [];

  constructor(
    private readonly services: Services,
    /** Opens automatically after all steps are complete. */
    private initialStep: CheckoutStepName | null = null,
  ) {
    this.checkout = services.get(CheckoutService);
    this.steps = new StepsState(services);
    this.validator = new CartValidator(services, this.steps);
    this.startsWithPayment = initialStep === PAYMENT;
  }

  /** True if all steps are complete and the cart is validated. */
  get canOrder() {
    return !this.steps.open && this.steps.isComplete && this.checkout.isCartValidated && !this.validator.isRunning;
  }

  /**
   * True during a transition to another page. Order edit mode ends before that page opens, so the cart changes while
   * this page is still shown.
   */
  private get isLeaving() {
    const { cartService, rootScope } = this.services;
    return cartService.isCancellingOrderModification || Boolean(rootScope.requestedTransition);
  }

  /** Returns a function that stops the flow. */
  start() {
    const loadingBar = deferred();
    void this.services.rootScope.withLoadingBar(loadingBar.promise);
    const disposers = [
      loadingBar.resolve,
      this.validator.start(),
      reaction(
        () => this.steps.isDone,
        (isDone) => {
          for (const name of this.steps.names) this.checkout.setStepStatus(name, isDone[name]);
        },
        { fireImmediately: true, equals: compareStructural },
      ),
    ];
    this.disposers = disposers;
    void this.initialize(() => this.disposers === disposers, loadingBar.resolve);
    return () => {
      this.disposers = [];
      for (const dispose of disposers) dispose();
    };
  }

  private async initialize(isActive: () => boolean, hideLoadingBar: () => void) {
    const { cartService, router } = this.services;
    this.checkout.setError(null);
    await loadSteps(this.services, this.steps).catch((failure) => this.showError(failure));
    while (this.isLeaving) await when(() => !this.isLeaving);
    if (isActive() && !cartService.countItems()) return this.handleCartChange();
    const isAllowed = isActive() && (await askForRequirements(this.services, isActive));
    if (!isActive()) return;
    if (!isAllowed) {
      // `replace`: the Back button must not open the same dialog again. The dialog may have redirected already.
      if (!this.isLeaving) void router.stateService.go('main.checkout.cart', {}, { location: 'replace' });
      return;
    }
    await this.compareReservedTime(isActive);
    if (this.steps.missing === PAYMENT)
      await when(() => !this.steps.isPaymentLoading, { timeout: CARDS_TIMEOUT }).catch(() => {});
    if (!isActive()) return;
    this.steps.openNext();
    void this.validator.run(true);
    this.startReactions(hideLoadingBar);
    if (this.initialStep && !this.steps.open) setTimeout(hideLoadingBar, MAX_LOADING_TIME);
    else hideLoadingBar();
  }

  /**
   * Products added after the reservation may need a longer lead time. Releases the reservation if the shopper doesn't
   * accept that.
   */
  private async compareReservedTime(isActive: () => boolean) {
    const { cartService, compareCartService, get, reservationService } = this.services;
    const { reservation } = reservationService;
    const times = get(TimeslotComparison);
    // The store has already accepted the timeslot of an edited order.
    if (!reservation || cartService.getCartOrder() || times.isAccepted(reservation)) return;
    const { cartComparelists: before } = compareCartService;
    const isAccepted = await times.compare(reservation);
    // Keeps the reservation if the request failed or the shopper leaves the page.
    const hasResponse = compareCartService.cartComparelists !== before;
    if (!isAccepted && hasResponse && isActive() && !this.isLeaving) await releaseReservation(this.services);
  }

  /** Reacts to changes from outside of the steps, for example by other devices. */
  private startReactions(hideLoadingBar: () => void) {
    const { cartService, get, reservationService, router } = this.services;
    const validation = get(AlcoholValidation);
    let timer: ReturnType<typeof setTimeout> | undefined;
    const handleOpenChange = (open: StepName | null) => {
      clearTimeout(timer);
      // The initial step is open already, as the next incomplete one.
      if (open && open === this.initialStep) this.initialStep = null;
      // After an offline phase the page is reloaded with the same parameters: the step must not open again.
      if (!open && !this.initialStep) router.globals.params.initialStep = null;
      if (!open) timer = setTimeout(() => this.handleStepsSettled(hideLoadingBar), SETTLE_DELAY);
    };
    this.disposers.push(
      () => clearTimeout(timer),
      reaction(() => this.steps.open, handleOpenChange, { fireImmediately: true }),
      reaction(
        () => reservationService.reservation,
        () => this.handleReservationChange(),
      ),
      reaction(
        () => cartService.items.map(({ id, quantity }) => `${id}:${quantity}`).join(),
        () => this.handleCartChange(),
      ),
      reaction(
        () => [cartService.cart?.tip_total, cartService.cart?.offer_total].join(),
        () => this.handleTotalsChange(),
      ),
      reaction(
        () => cartService.getOrderDeliveryInstruction().leaveUnattended,
        () => applyCartNote(this.services),
      ),
      reaction(
        () => validation.shouldShowModal(),
        (isRequired) => isRequired && void this.askForDateOfBirth(),
      ),
    );
  }

  private handleStepsSettled(hideLoadingBar: () => void) {
    const step = this.initialStep as StepName | null;
    this.initialStep = null;
    if (step && this.steps.names.includes(step)) this.steps.edit(step);
    if (step) hideLoadingBar();
    this.validator.retryFailed();
  }

  /** The reservation may have expired. If an earlier step is open, the timeslot step follows anyway. */
  private handleReservationChange() {
    const { isDone, names, open } = this.steps;
    const isBefore = open && names.indexOf(open) < names.indexOf(SCHEDULE);
    if (!isDone[SCHEDULE] && !isBefore && !this.checkout.isPlacingOrder) this.steps.interrupt(SCHEDULE);
  }

  /** Keeps `isCartValidated`: otherwise the summary would remove controls that the shopper is using. */
  private handleCartChange() {
    const { cartService, router } = this.services;
    if (this.checkout.isPlacingOrder || this.isLeaving) return;
    if (cartService.countItems()) void this.validator.run(true);
    // `keepDialogs`: a dialog may explain why the cart is empty.
    else void router.stateService.go('main.checkout.cart', {}, { custom: { keepDialogs: true } });
  }

  /** For a tip or promo code from another tab. Changes made on this page are validated by their own handlers. */
  private handleTotalsChange() {
    const { cartService, cartStoreService } = this.services;
    if (!this.validator.isRunning && !cartService.syncing && !cartStoreService.hasUnsentChanges)
      this.handleCartChange();
  }

  /**
   * Alcohol was added on another device. If the shopper doesn't enter a date of birth, the dialog leads to the cart.
   */
  private async askForDateOfBirth() {
    if (this.checkout.isPlacingOrder || this.isLeaving) return;
    if (await succeeds(this.services.get(AlcoholValidation).open())) void this.validator.run(true);
  }

  /** After a failed order: reloads the data, which may have changed on another device. */
  async reload(failure?: unknown) {
    const { get, storedCards } = this.services;
    const { payment } = get(CartPaymentStore);
    const card = payment?.[payment.payment_type as 'auth_capture']?.payment_instrument;
    const isStored = () => storedCards.cards.some(({ ext_id }) => ext_id === card?.ext_id);
    const wasStored = card?.ext_id && isStored();
    await Promise.allSettled([loadSteps(this.services, this.steps), wasStored && storedCards.refresh()]);
    if (!this.disposers.length) return;
    const isDeclined = readApiError(failure).status === API_ERROR_CODES.PAYMENT_REQUIRED;
    // If the stored card was deleted, another one is selected: the shopper has to see that.
    if (isDeclined || (wasStored && !isStored())) this.steps.interrupt(PAYMENT);
    else if (this.steps.missing) this.steps.openNext();
    if (get(AlcoholValidation).shouldShowModal()) void this.askForDateOfBirth();
    else void this.validator.run(true);
  }

  // Callbacks of the forms

  /** Shows the error above the steps. */
  readonly showError = (failure: unknown) => {
    this.checkout.setError(getFormError(this.services, failure));
    this.checkout.logCheckoutErrorAnalytics(failure);
  };

  private continueAfterSave(saved: StepName) {
    this.checkout.setError(null);
    this.steps.openNextFrom(saved);
    void this.validator.run();
  }

  saveContact(contact: CheckoutContact) {
    this.checkout.setContact(contact);
    this.continueAfterSave(CONTACT);
  }

  saveNote(leaveUnattended: boolean) {
    this.checkout.setOrderDeliveryInstructions(leaveUnattended);
    this.continueAfterSave(ORDER_DELIVERY_INSTRUCTIONS);
  }

  saveTime() {
    this.checkout.setCartValidated(false);
    this.continueAfterSave(SCHEDULE);
  }

  savePayment({ isAutomatic }: { isAutomatic: boolean }) {
    if (isAutomatic) return this.steps.openNextAfter(PAYMENT);
    this.checkout.setError(null);
    this.steps.openNextFrom(PAYMENT);
  }

  async saveStore(store: Store) {
    const { auth } = this.services;
    const { has_changed_store: hasChangedStore, store: before } = auth.user ?? {};
    const isOtherStore = !sameId(store.id, before?.id);
    try {
      if (isOtherStore || !hasChangedStore) {
        if (!(await changePickupStore(this.services, store))) return this.steps.openNext();
        trackFulfillmentEdit(this.services, true);
      }
      if (isOtherStore) await this.invalidateFulfillment();
    } catch (failure) {
      trackFulfillmentEdit(this.services, false);
      return this.showError(failure);
    }
    this.steps.confirmStore();
    this.continueAfterSave(PICKUP);
  }

  async saveAddress(address: UserAddress, hasStoreChanged: boolean) {
    const { steps } = this;
    const before = this.checkout.deliveryAddress ?? {};
    const isSame = !hasStoreChanged && areAddressesSame(before, address);
    // The reservation was made for the zip code only and stays valid for an address within it.
    const isWithinZipCode = !hasStoreChanged && !before.address1 && before.postal_code === address.postal_code;
    this.checkout.setDeliveryAddress(address);
    steps.addressError = undefined;
    if (!isSame) await Promise.all([this.invalidateFulfillment(isWithinZipCode), this.updateBanners(address)]);
    const hasNewInstructions = !isSame || (before.instructions ?? '') !== (address.instructions ?? '');
    if (hasNewInstructions && steps.names.includes(ORDER_DELIVERY_INSTRUCTIONS)) {
      // Another device may have changed the instructions in the cart.
      await refreshCart(this.services);
      applyAddressNote(this.services, address, steps.getOptions(ORDER_DELIVERY_INSTRUCTIONS), before);
    }
    this.continueAfterSave(DELIVERY);
  }

  /** Keeps the previous address. */
  async cancelAddress() {
    const { deliveryAddress } = this.checkout;
    if (deliveryAddress) await checkDeliveryArea(this.services, this.steps, deliveryAddress);
    this.steps.openNextFrom(DELIVERY);
  }

  async saveBanner() {
    this.steps.isBannerMissing = false;
    await this.invalidateFulfillment();
    this.continueAfterSave(BANNER);
  }

  private async updateBanners({ postal_code }: UserAddress) {
    const { config, storesService } = this.services;
    if (!config.multipleBanners.enabled) return;
    const { items } = await storesService.fetchBanners({ delivery_postal_code: postal_code });
    this.steps.isBannerMissing = items.length > 1;
    if (!items.length) this.steps.addressError = texts.noDeliveryToPostalCodeError;
  }

  /** Another store or address can invalidate the total and the reservation. */
  private async invalidateFulfillment(keepsReservation = false) {
    this.checkout.handleCartCompareChange(true);
    if (!keepsReservation) await releaseReservation(this.services);
  }
}
