import { makeAutoObservable } from 'mobx';
import type { Id } from '../../shared/records/common';
import type { ExpressCurrentSubscription, NewExpressSubscription } from '../../shared/records/membership';
import type { PaymentInstrument } from '../../shared/records/payment';

type MembershipStatus = 'TRIAL_ELIGIBLE' | 'TRIAL' | 'MEMBERSHIP_ELIGIBLE' | 'MEMBERSHIP' | 'COUPON';

/** The paid membership of the shop's maker. This build offers none. */
export class Express {
  /** The shopper's membership is known, or that there is none. */
  hasLoaded = false;
  /** The shopper wants the membership with his order. */
  isTlExpressOptedIn = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** The membership begins with the order; otherwise the shopper is asked for a card after it. */
  get shouldCreateSubscriptionAtCheckout() {
    return true;
  }
  get hasSubscription() {
    return false;
  }

  async init() {}
  isEnabled() {
    return false;
  }
  getMembershipStatus(): MembershipStatus {
    return 'MEMBERSHIP_ELIGIBLE';
  }
  /** Whether the membership is offered at that place. */
  isPlacementConfigEnabled(_place: string) {
    return false;
  }
  /** The same, unless the shopper has closed the banner there. */
  shouldShowDynamicPlacement(_place: string) {
    return false;
  }
  isTrialEligible() {
    return false;
  }
  async isEligibleForTrial() {
    return this.isTrialEligible();
  }
  async getCurrentSubscription(_isForced = false): Promise<ExpressCurrentSubscription | null> {
    return null;
  }
  async getPlanIds(_term: 'trial' | 'year' | 'month'): Promise<number | undefined> {
    return undefined;
  }
  async subscribe(_request: NewExpressSubscription) {}
  /** For who has just ordered. `done` is told of his membership, whatever came of it. */
  async handleSubscribe(
    _card: PaymentInstrument | null,
    _orderId: Id,
    done: (subscription: ExpressCurrentSubscription | null) => void,
  ) {
    done(null);
  }
  /** The shopper has seen the banner of that place, and needn't see it again. */
  acknowledgePlacement(_place: string) {}
}

/** Offers to bring along the shopper's account at the maker's own shop. */
export class ImportTlAccountService {
  async openModal(_loginContext?: string | null) {}
  /** Back from the maker's sign-in page with a code that links the two accounts. */
  async handleSocialSignOnSuccess(_code: string, _redirectResponse: string) {}
}

/** Links the shopper's account with one at the maker's own shop. */
export class TrelliscoCustomerLinkModalService {
  /** Rejects when the shopper has no account there. */
  async hasAccountBeenCreated() {}
  async openModal(_options?: { startStage?: string; linkLater?: boolean; forceSkippableState?: boolean }) {}
}
