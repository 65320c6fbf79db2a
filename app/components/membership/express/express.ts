import { makeAutoObservable } from 'mobx';
import type { ExpressCurrentSubscription } from '../../../shared/records/membership';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../checkout/core/orderChoices';
import { type ExpressPlacement, isExpressPlacementEnabled, membershipStatusOf } from './rules';

/** The places that a shopper can close, by what is kept of it. */
const ACKNOWLEDGED_KEYS: Partial<Record<ExpressPlacement, string>> = {
  popover: 'tlExpressPopoverAcknowledged',
  sidecart: 'tlExpressSideCartAcknowledged',
  firstOrder: 'tlExpressFirstOrderAcknowledged',
  firstLogin: 'tlExpressFirstLoginAcknowledged',
};

/**
 * The maker's paid membership, as every page asks for it: most shops have none, and all is answered with no. What is
 * done with it stands in `Membership`, which comes with the screens that need it.
 */
export class Express {
  /** As the server has told last. */
  userCurrentSubscription: ExpressCurrentSubscription | undefined = undefined;
  /** The server has been asked, and has answered or failed. */
  hasLoaded = false;
  /** What the shopper wants the membership with: his own cart, or a placed order that he changes. */
  private optedInSubject: string | undefined = undefined;
  /** What was closed in this visit: the page's storage tells nobody of its changes. */
  private acknowledged: readonly string[] = [];

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** He wants it with what he is ordering now. */
  get isTlExpressOptedIn() {
    return this.optedInSubject === this.services.get(OrderChoices).subject;
  }

  set isTlExpressOptedIn(isWanted: boolean) {
    this.optedInSubject = isWanted ? this.services.get(OrderChoices).subject : undefined;
  }

  /** The shopper has entered the shop. Only those whose account is linked with the maker's can be members. */
  async init() {
    const { auth, config } = this.services;
    if (!config.tlExpress.enabled || !auth.user?.tl_linked || auth.user.status === 'trial') return;
    // Without an answer nothing is offered.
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

  /** The same, for those who can still join and haven't closed it there. */
  shouldShowDynamicPlacement(placement: ExpressPlacement) {
    const { auth, legacyStorage } = this.services;
    const { status, tl_linked } = auth.user ?? {};
    const key = this.getLocalStorageKey(placement);
    return (
      this.isPlacementConfigEnabled(placement) &&
      !this.acknowledged.includes(key) &&
      !legacyStorage.getItem(key) &&
      // Whoever may be a member isn't asked to join before that is known.
      (this.hasLoaded || !tl_linked) &&
      this.getMembershipStatus().endsWith('_ELIGIBLE') &&
      status !== 'trial'
    );
  }

  /** Closes the place, for this way of shopping. */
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
