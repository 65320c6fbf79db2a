import { makeAutoObservable } from 'mobx';
import { setSessionItem, takeSessionItem } from '../../../../platform/storage/legacyStorage';
import type { Id } from '../../../../shared/records/common';
import type { Services } from '../../../../shell/services';
import { GIFT_SUBSCRIPTION, StoreSubscriptions } from '../storeSubscriptions';
import { SUBSCRIPTION_STEPS, type SubscriptionFlowParams, type SubscriptionStep, getStateName } from './steps';

/** Where a tab keeps it while its page is loaded anew, as phones do. */
const KEY = 'kovra-subscription';

/** What the shopper has chosen on his way to a subscription. It lasts until he leaves these pages. */
export class SubscriptionCheckoutService {
  data: SubscriptionFlowParams = {};
  private stored = takeSessionItem<{ shopper?: Id; data: SubscriptionFlowParams }>(KEY);

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    window.addEventListener('pagehide', () => this.store());
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggingOut') this.clear();
    });
  }

  /** What may have been paid already isn't offered once more. */
  private store() {
    const { data, services } = this;
    if (!data.path || data.isPaid || services.loadingModule.isLoading(GIFT_SUBSCRIPTION)) return;
    setSessionItem(KEY, { shopper: services.auth.user?.id, data });
  }

  /** The page's code comes before its shopper is known. */
  private restore() {
    if (this.stored?.shopper === this.services.auth.user?.id) this.setData({ ...this.stored?.data });
    this.stored = undefined;
  }

  setData(changes: SubscriptionFlowParams) {
    this.data = { ...this.data, ...changes };
    return this.data;
  }

  getData() {
    return this.data;
  }

  getStoreSubscriptions() {
    return this.services.get(StoreSubscriptions).getStoreSubscriptions();
  }

  goTo(step: SubscriptionStep, changes: SubscriptionFlowParams) {
    this.setData(changes);
    void this.services.router.stateService.go(getStateName(step));
  }

  /** The wanted step, or the last one before it that can be shown. */
  getLastValidStep(wanted: SubscriptionStep): SubscriptionStep {
    this.restore();
    let last: SubscriptionStep = 'marketing';
    // Whether he has one may only be known since he signed in on the way.
    const hasSubscription = this.data.path === 'buying' && this.services.auth.user?.subscription;
    if (hasSubscription && wanted !== 'success') return last;
    for (const { key, isValid } of SUBSCRIPTION_STEPS) {
      if (!isValid(this.data)) break;
      last = key;
      if (key === wanted) break;
    }
    return last;
  }

  /** Nothing that was paid can be paid once more: the way back leads to the choice of a plan. */
  endPurchase() {
    this.data = { path: this.data.path };
  }

  clear() {
    this.data = {};
  }
}
