import { makeAutoObservable } from 'mobx';

type MembershipStatus = 'TRIAL_ELIGIBLE' | 'TRIAL' | 'MEMBERSHIP_ELIGIBLE' | 'MEMBERSHIP' | 'COUPON';

/** The paid membership of the shop's maker. This build offers none. */
export class Express {
  /** The shopper's membership is known, or that there is none. */
  hasLoaded = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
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
  async openModal(_options?: { startStage?: string; linkLater?: boolean; forceSkippableState?: boolean }) {}
}
