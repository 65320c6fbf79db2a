import { makeAutoObservable, when } from 'mobx';
import type { Services } from '../../../shell/services';
import { Membership } from '../../membership/express/membership';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import type { StepsState } from './stepsState';

/** Has the server check the cart and work out what the order costs, each time that something has changed. */
export class CartValidator {
  /** The server won't take the cart as it is; the shopper has been told why. */
  isRejected = false;
  /** Checks that have begun: what the shopper has changed last may not be in the total yet. */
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

  /** A check that got no answer is made up for. Returns what ends it. */
  start() {
    this.isStopped = false;
    const listening = new AbortController();
    const { signal } = listening;
    window.addEventListener('online', () => this.retryFailed(), { signal });
    document.addEventListener('visibilitychange', () => this.retryFailed(), { signal });
    return () => {
      this.isStopped = true;
      listening.abort();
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

  /** Until one has ended well the total is an estimate. */
  private async validate(withFees: boolean) {
    const { auth, cartService } = this.services;
    const { checkout } = this;
    // One that is on its way doesn't know what has just changed.
    await cartService.isValidatingCart?.catch(() => {});
    // A page that comes while an order is being placed stays when it isn't.
    await when(() => !checkout.isPlacingOrder);
    if (this.isStopped) return;
    this.isRejected = false;
    // The summary says what is missing to the minimum.
    const isEarly = cartService.isCartBelowMin() || (auth.intent.pickup() && !this.steps.isDone.contact);
    try {
      if (isEarly || !(await checkout.validateCart(withFees))) checkout.setCartValidated(false);
      // The refusal of the one before may have come after this one began.
      this.isRejected = false;
    } catch (failure) {
      if (!this.isStopped) this.handleRejection(failure);
    }
  }

  private handleRejection(failure: unknown) {
    const { cartService, config, express, get, reservationService } = this.services;
    const isTimeGone = failure === cartService.TIMESLOT_UNAVAILABLE_ERROR;
    const isTrial = config.tlExpress.enabled && express.getMembershipStatus() === 'TRIAL';
    if (isTimeGone) reservationService.fetchWithCart(cartService.getCartId());
    if (isTrial) void get(Membership).refresh(true);
    this.isRejected = !isTimeGone && !isTrial && !this.checkout.hasValidationRequestFailed;
    // Another device may have ordered it, or changed what the page shows.
    if (this.isRejected) cartService.fetch(true).catch(() => {});
    const isTimeWrong = this.isRejected && get(AlcoholValidation).isAlcoholDisallowedAtTime;
    if (isTimeGone || isTrial || isTimeWrong) this.steps.interrupt(CHECKOUT_STEPS.SCHEDULE);
  }
}
