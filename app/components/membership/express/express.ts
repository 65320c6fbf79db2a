import { makeAutoObservable } from 'mobx';
import type { ExpressCurrentSubscription } from '../../../shared/records/membership';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { type ExpressPlacement, isExpressPlacementEnabled, membershipStatusOf } from './rules';

/** Storage keys of the placements that can be closed. */
const ACKNOWLEDGED_KEYS: Partial<Record<ExpressPlacement, string>> = {
  popover: 'tlExpressPopoverAcknowledged',
  sidecart: 'tlExpressSideCartAcknowledged',
  firstOrder: 'tlExpressFirstOrderAcknowledged',
  firstLogin: 'tlExpressFirstLoginAcknowledged',
};

/**
 * State of the paid Trellisco Express membership. Most shops don't have it, so the actions are in `Membership`, which
 * is lazy-loaded.
 */
export class Express {
  /** Last state from the server. */
  userCurrentSubscription: ExpressCurrentSubscription | undefined = undefined;
  /** True once the first request has succeeded or failed. */
  hasLoaded = false;
  /** Cart or edited order with which the shopper wants to join. */
  private optedInSubject: string | undefined = undefined;
  /** Closed placements. `legacyStorage` is not observable. */
  private acknowledged: readonly string[] = [];

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** True if the shopper wants to join with the current order. */
  get isTlExpressOptedIn() {
    return this.optedInSubject === this.services.get(OrderChoices).subject;
  }

  set isTlExpressOptedIn(isOptedIn: boolean) {
    this.optedInSubject = isOptedIn ? this.services.get(OrderChoices).subject : undefined;
  }

  /** Only shoppers with a linked Trellisco account can be members. */
  async init() {
    const { auth, config } = this.services;
    if (!config.tlExpress.enabled || !auth.user?.tl_linked || auth.user.status === 'trial') return;
    // If the request fails, the membership is not offered.
    await import('./showInitialOffers').then((code) => code.showInitialOffers(this.services)).catch(() => {});
  }

  getMembershipStatus() {
    return membershipStatusOf(this.userCurrentSubscription);
  }

  isPlacementConfigEnabled(placement: ExpressPlacement) {
    const { auth, config, eComLightService } = this.services;
    return isExpressPlacementEnabled({
      placement,
      isInEcomLightMode: eComLightService.inEComLightMode,
      tlExpress: config.tlExpress,
      intent: auth.getContext().intent,
    });
  }

  /** True if the placement is enabled and not closed, and the shopper can join. */
  shouldShowDynamicPlacement(placement: ExpressPlacement) {
    const { auth, legacyStorage } = this.services;
    const { status, tl_linked } = auth.user ?? {};
    const key = this.getLocalStorageKey(placement);
    return (
      this.isPlacementConfigEnabled(placement) &&
      !this.acknowledged.includes(key) &&
      !legacyStorage.getItem(key) &&
      // For linked accounts, wait for the membership status.
      (this.hasLoaded || !tl_linked) &&
      this.getMembershipStatus().endsWith('_ELIGIBLE') &&
      status !== 'trial'
    );
  }

  /** Closes the placement for the current shopping mode. */
  acknowledgePlacement(placement: ExpressPlacement) {
    const { auth, legacyStorage } = this.services;
    if (!auth.getContext().intent || !ACKNOWLEDGED_KEYS[placement]) return;
    const key = this.getLocalStorageKey(placement);
    legacyStorage.setItem(key, true);
    this.acknowledged = [...this.acknowledged, key];
  }

  private getLocalStorageKey(placement: ExpressPlacement) {
    return `${this.services.auth.getContext().intent}::${ACKNOWLEDGED_KEYS[placement]}`;
  }
}
