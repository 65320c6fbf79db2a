import { makeAutoObservable, when } from 'mobx';
import type { Services } from '../../../shell/services';
import { Membership } from '../../membership/express/membership';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import type { StepsState } from './stepsState';

/** Validates the cart, which also calculates the total, after every relevant change. */
export class CartValidator {
  /** True if the server rejected the cart. The shopper has seen the reason. */
  isRejected = false;
  /** Number of pending runs. The total may be outdated until all have ended. */
  private pendingRuns = 0;
  private readonly checkout: CheckoutService;
  private isStopped = false;

  constructor(
    private readonly services: Services,
    private readonly steps: StepsState,
  ) {
    this.checkout = services.get(CheckoutService);
    makeAutoObservable<this, 'checkout' | 'steps' | 'isStopped'>(
      this,
      { checkout: false, steps: false, isStopped: false },
      { deep: false },
    );
  }

  /** Retries failed validations when the page becomes visible or online. Returns a function that stops this. */
  start() {
    this.isStopped = false;
    const controller = new AbortController();
    const { signal } = controller;
    window.addEventListener('online', () => this.retryFailed(), { signal });
    document.addEventListener('visibilitychange', () => this.retryFailed(), { signal });
    return () => {
      this.isStopped = true;
      controller.abort();
    };
  }

  retryFailed() {
    if (this.checkout.hasValidationRequestFailed && document.visibilityState === 'visible') void this.run();
  }

  get isRunning() {
    return this.pendingRuns > 0;
  }

  run(withFees = this.checkout.validateWithFees) {
    this.pendingRuns += 1;
    return this.validate(withFees).finally(() => this.onRunEnd());
  }

  private onRunEnd() {
    this.pendingRuns -= 1;
  }

  /** The total stays an estimate until a validation succeeds. */
  private async validate(withFees: boolean) {
    const { auth, cartService } = this.services;
    const { checkout } = this;
    // A pending validation doesn't include the latest change.
    await cartService.isValidatingCart?.catch(() => {});
    // If the order fails, the checkout page stays open and needs the validation.
    await when(() => !checkout.isPlacingOrder);
    if (this.isStopped) return;
    this.isRejected = false;
    // The summary shows the amount needed to reach the minimum order value.
    const isIncomplete = cartService.isCartBelowMin() || (auth.intent.pickup() && !this.steps.isDone.contact);
    try {
      if (isIncomplete || !(await checkout.validateCart(withFees))) checkout.setCartValidated(false);
      // The previous run may have been rejected while this one was pending.
      this.isRejected = false;
    } catch (failure) {
      if (!this.isStopped) this.handleRejection(failure);
    }
  }

  private handleRejection(failure: unknown) {
    const { cartService, config, express, get, reservationService } = this.services;
    const isTimeslotGone = failure === cartService.TIMESLOT_UNAVAILABLE_ERROR;
    const isTrial = config.tlExpress.enabled && express.getMembershipStatus() === 'TRIAL';
    if (isTimeslotGone) reservationService.fetchWithCart(cartService.getCartId());
    if (isTrial) void get(Membership).refresh(true);
    this.isRejected = !isTimeslotGone && !isTrial && !this.checkout.hasValidationRequestFailed;
    // The rejection may be due to an order or a change on another device.
    if (this.isRejected) cartService.fetch(true).catch(() => {});
    const isTimeslotInvalid = this.isRejected && get(AlcoholValidation).isAlcoholDisallowedAtTime;
    if (isTimeslotGone || isTrial || isTimeslotInvalid) this.steps.interrupt(CHECKOUT_STEPS.SCHEDULE);
  }
}
