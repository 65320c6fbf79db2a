import { compareStructural, reaction, when } from 'mobx';
import { sameId } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { UserAddress } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import { deferred } from '../../../shell/rootScope';
import type { Services } from '../../../shell/services';
import { getFormError } from '../../account/login/formError';
import { refreshCart } from '../../cart/core/refreshCart';
import { areAddressesSame } from '../../context/addressRules/addressRules';
import { TimeslotComparison } from '../../context/timeslots/timeslotComparison';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import type { CheckoutContact } from '../core/orderChoices';
import { CHECKOUT_STEPS, type CheckoutStepName } from '../core/steps';
import { trackFulfillmentEdit } from '../core/trackCheckout';
import { CartValidator } from './cartValidator';
import { applyAddressNote, applyCartNote } from './deliveryNote';
import { askForRequirements, checkDeliveryArea, loadSteps } from './loadSteps';
import { StepsState } from './stepsState';
import { releaseReservation, changePickupStore } from './fulfillmentChanges';
import type { StepName } from './stepOrder';
import { texts } from './texts';

const { ORDER_DELIVERY_INSTRUCTIONS, PAYMENT, SCHEDULE } = CHECKOUT_STEPS;

/**
 * Milliseconds after which closed steps count as settled; in which the page is covered at most; and in which the
 * shopper's cards come, or the step opens for him.
 */
const [SETTLE_DELAY, MAX_LOADING_TIME, CARDS_TIMEOUT] = [1000, 5000, 2000];

/** A shopper's way through the steps of the checkout's one page. The forms tell it what they have saved. */
export class CheckoutFlow {
  readonly steps: StepsState;
  readonly validator: CartValidator;
  private readonly checkout: CheckoutService;
  /** The shopper came to pay in another way. */
  readonly startsWithPayment: boolean;
  private disposers: (() => void)[] = [];

  constructor(
    private readonly services: Services,
    /** Opens by itself, once nothing is missing. */
    private initialStep: CheckoutStepName | null = null,
  ) {
    this.checkout = services.get(CheckoutService);
    this.steps = new StepsState(services);
    this.validator = new CartValidator(services, this.steps);
    this.startsWithPayment = initialStep === PAYMENT;
  }

  /** Nothing is missing, and the total is the server's. */
  get canOrder() {
    return !this.steps.open && this.steps.isComplete && this.checkout.isCartValidated && !this.validator.isRunning;
  }

  /** Another page is on its way. The change of an order ends before it comes: then this one has the shopper's own cart. */
  private get isLeaving() {
    const { cartService, rootScope } = this.services;
    return cartService.isCancellingOrderModification || Boolean(rootScope.requestedTransition);
  }

  /** Returns what ends it. */
  start() {
    const cover = deferred();
    void this.services.rootScope.withLoadingBar(cover.promise);
    const ends = [
      cover.resolve,
      this.validator.start(),
      reaction(
        () => this.steps.isDone,
        (isDone) => {
          for (const name of this.steps.names) this.checkout.setStepStatus(name, isDone[name]);
        },
        { fireImmediately: true, equals: compareStructural },
      ),
    ];
    this.disposers = ends;
    void this.initialize(() => this.disposers === ends, cover.resolve);
    return () => {
      this.disposers = [];
      for (const end of ends) end();
    };
  }

  private async initialize(isGoing: () => boolean, uncover: () => void) {
    const { cartService, router } = this.services;
    this.checkout.setError(null);
    await loadSteps(this.services, this.steps).catch((failure) => this.showError(failure));
    while (this.isLeaving) await when(() => !this.isLeaving);
    if (isGoing() && !cartService.countItems()) return this.handleCartChange();
    const isAllowed = isGoing() && (await askForRequirements(this.services, isGoing));
    if (!isGoing()) return;
    if (!isAllowed) {
      // The way back doesn't lead through the same question again. The window may lead there itself.
      if (!this.isLeaving) void router.stateService.go('main.checkout.cart', {}, { location: 'replace' });
      return;
    }
    await this.compareReservedTime(isGoing);
    if (this.steps.missing === PAYMENT)
      await when(() => !this.steps.isPaymentLoading, { timeout: CARDS_TIMEOUT }).catch(() => {});
    if (!isGoing()) return;
    this.steps.openNext();
    void this.validator.run(true);
    this.startReactions(uncover);
    if (this.initialStep && !this.steps.open) setTimeout(uncover, MAX_LOADING_TIME);
    else uncover();
  }

  /** What has come into the cart since the time was chosen may take longer. Who doesn't want both chooses another time. */
  private async compareReservedTime(isGoing: () => boolean) {
    const { cartService, compareCartService, get, reservationService } = this.services;
    const { reservation } = reservationService;
    const times = get(TimeslotComparison);
    // What was ordered in time is being made.
    if (!reservation || cartService.getCartOrder() || times.isAccepted(reservation)) return;
    const { cartComparelists: before } = compareCartService;
    const isTaken = await times.compare(reservation);
    // Without an answer of the server he keeps it, and when he leaves.
    const isAnswered = compareCartService.cartComparelists !== before;
    if (!isTaken && isAnswered && isGoing() && !this.isLeaving) await releaseReservation(this.services);
  }

  /** What changes without the shopper, or elsewhere. */
  private startReactions(uncover: () => void) {
    const { cartService, get, reservationService, router } = this.services;
    const validation = get(AlcoholValidation);
    let settling: ReturnType<typeof setTimeout> | undefined;
    const settle = (open: StepName | null) => {
      clearTimeout(settling);
      // The shopper has come to it on his way.
      if (open && open === this.initialStep) this.initialStep = null;
      // Whoever comes back after a lost connection has been at it.
      if (!open && !this.initialStep) router.globals.params.initialStep = null;
      if (!open) settling = setTimeout(() => this.handleStepsSettled(uncover), SETTLE_DELAY);
    };
    this.disposers.push(
      () => clearTimeout(settling),
      reaction(() => this.steps.open, settle, { fireImmediately: true }),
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
        (isAsked) => isAsked && void this.askForDateOfBirth(),
      ),
    );
  }

  private handleStepsSettled(uncover: () => void) {
    const step = this.initialStep as StepName | null;
    this.initialStep = null;
    if (step && this.steps.names.includes(step)) this.steps.edit(step);
    if (step) uncover();
    this.validator.retryFailed();
  }

  /** The time may have run out. Whoever is at a step before it comes to it anyway. */
  private handleReservationChange() {
    const { isDone, names, open } = this.steps;
    const isBefore = open && names.indexOf(open) < names.indexOf(SCHEDULE);
    if (!isDone[SCHEDULE] && !isBefore && !this.checkout.isPlacingOrder) this.steps.interrupt(SCHEDULE);
  }

  /** The summary stays as it is meanwhile: the shopper may just have chosen something there. */
  private handleCartChange() {
    const { cartService, router } = this.services;
    if (this.checkout.isPlacingOrder || this.isLeaving) return;
    if (cartService.countItems()) void this.validator.run(true);
    // A window may say why.
    else void router.stateService.go('main.checkout.cart', {}, { custom: { keepDialogs: true } });
  }

  /** Another tab may have given a tip or a code. What comes of a change here, or of a check, has its check already. */
  private handleTotalsChange() {
    const { cartService, cartStoreService } = this.services;
    if (!this.validator.isRunning && !cartService.syncing && !cartStoreService.hasUnsentChanges) this.handleCartChange();
  }

  /** Alcohol has come into the cart from elsewhere. The window leads who would rather not say how old he is to the cart. */
  private async askForDateOfBirth() {
    if (this.checkout.isPlacingOrder || this.isLeaving) return;
    if (await succeeds(this.services.get(AlcoholValidation).open())) void this.validator.run(true);
  }

  /** The order wasn't placed: what the steps stand on may have changed elsewhere. */
  async reload() {
    const { get, storedCards } = this.services;
    const { payment } = get(CartPaymentStore);
    const card = payment?.[payment.payment_type as 'auth_capture']?.payment_instrument;
    const isKept = () => storedCards.cards.some(({ ext_id }) => ext_id === card?.ext_id);
    const wasKept = card?.ext_id && isKept();
    await Promise.allSettled([loadSteps(this.services, this.steps), wasKept && storedCards.refresh()]);
    if (!this.disposers.length) return;
    // Another one is chosen by then: the shopper should see it.
    if (wasKept && !isKept()) this.steps.interrupt(PAYMENT);
    else if (this.steps.missing) this.steps.openNext();
    if (get(AlcoholValidation).shouldShowModal()) void this.askForDateOfBirth();
    else void this.validator.run(true);
  }

  // What the forms tell

  /** Stands above the steps. */
  readonly showError = (failure: unknown) => {
    this.checkout.setError(getFormError(this.services, failure));
    this.checkout.logCheckoutErrorAnalytics(failure);
  };

  /** What a step has saved holds from now on. */
  private continueAfterSave() {
    this.checkout.setError(null);
    this.steps.openNext();
    void this.validator.run();
  }

  saveContact(contact: CheckoutContact) {
    this.checkout.setContact(contact);
    this.continueAfterSave();
  }

  saveNote(leaveUnattended: boolean) {
    this.checkout.setOrderDeliveryInstructions(leaveUnattended);
    this.continueAfterSave();
  }

  saveTime() {
    this.checkout.setCartValidated(false);
    this.continueAfterSave();
  }

  savePayment({ isByItself }: { isByItself: boolean }) {
    if (isByItself) return this.steps.openNextAfter(PAYMENT);
    this.checkout.setError(null);
    this.steps.openNext();
  }

  /** The order is fetched there. */
  async saveStore(store: Store) {
    const { auth } = this.services;
    const { has_changed_store: hasChosen, store: before } = auth.user ?? {};
    const isOther = !sameId(store.id, before?.id);
    try {
      if (isOther || !hasChosen) {
        if (!(await changePickupStore(this.services, store))) return this.steps.openNext();
        trackFulfillmentEdit(this.services, true);
      }
      if (isOther) await this.invalidateFulfillment();
    } catch (failure) {
      trackFulfillmentEdit(this.services, false);
      return this.showError(failure);
    }
    this.steps.isStoreConfirmed = true;
    this.continueAfterSave();
  }

  /** The order is brought there. */
  async saveAddress(address: UserAddress, hasStoreChanged: boolean) {
    const { steps } = this;
    const before = this.checkout.deliveryAddress ?? {};
    const isSame = !hasStoreChanged && areAddressesSame(before, address);
    // The time was chosen for the zip code, before there was an address.
    const isWithinPlace = !hasStoreChanged && !before.address1 && before.postal_code === address.postal_code;
    this.checkout.setDeliveryAddress(address);
    steps.addressError = undefined;
    if (!isSame) await Promise.all([this.invalidateFulfillment(isWithinPlace), this.updateBanners(address)]);
    const hasNews = !isSame || (before.instructions ?? '') !== (address.instructions ?? '');
    if (hasNews && steps.names.includes(ORDER_DELIVERY_INSTRUCTIONS)) {
      // Another device may have written some.
      await refreshCart(this.services);
      applyAddressNote(this.services, address, steps.getOptions(ORDER_DELIVERY_INSTRUCTIONS), before);
    }
    this.continueAfterSave();
  }

  /** It stays as it was. */
  async cancelAddress() {
    const { deliveryAddress } = this.checkout;
    if (deliveryAddress) await checkDeliveryArea(this.services, this.steps, deliveryAddress);
    this.steps.openNext();
  }

  async saveBanner() {
    this.steps.isBannerMissing = false;
    await this.invalidateFulfillment();
    this.continueAfterSave();
  }

  private async updateBanners({ postal_code }: UserAddress) {
    const { config, storesService } = this.services;
    if (!config.multipleBanners.enabled) return;
    const { items } = await storesService.fetchBanners({ delivery_postal_code: postal_code });
    this.steps.isBannerMissing = items.length > 1;
    if (!items.length) this.steps.addressError = texts.noDeliveryToPostalCodeError;
  }

  /** What holds for one place needn't hold for another: neither the time nor what the order costs. */
  private async invalidateFulfillment(keepsTime = false) {
    this.checkout.handleCartCompareChange(true);
    if (!keepsTime) await releaseReservation(this.services);
  }
}
