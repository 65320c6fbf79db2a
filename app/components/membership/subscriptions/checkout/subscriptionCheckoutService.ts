import { makeAutoObservable } from 'mobx';
import { setSessionItem, takeSessionItem } from '../../../../platform/storage/legacyStorage';
import type { Id } from '../../../../shared/records/common';
import type { Services } from '../../../../shell/services';
import { StoreSubscriptions } from '../storeSubscriptions';
import { getStateName, SUBSCRIPTION_STEPS, type SubscriptionFlowParams, type SubscriptionStep } from './steps';

/** `sessionStorage` key. Phones reload pages in background tabs. */
const KEY = 'kovra-subscription';

/** Data of the subscription checkout. Cleared when the shopper leaves its pages. */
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

  /** Not stored once the payment has started, so that nothing is paid twice. */
  private store() {
    const { data, services } = this;
    if (!data.path || data.isPaid || services.get(StoreSubscriptions).isPaying) return;
    const { id, status } = services.auth.user ?? {};
    // A guest may be leaving for the login page.
    setSessionItem(KEY, { shopper: status === 'trial' ? undefined : id, data });
  }

  /** Called after the constructor, because the user isn't known there. */
  private restore() {
    const { shopper, data } = this.stored ?? {};
    if (!shopper || shopper === this.services.auth.user?.id) this.setData({ ...data });
    this.stored = undefined;
  }

  setData(changes: SubscriptionFlowParams) {
    this.data = { ...this.data, ...changes };
  }

  goTo(step: SubscriptionStep, changes: SubscriptionFlowParams) {
    this.setData(changes);
    void this.services.router.stateService.go(getStateName(step));
  }

  /** Returns the requested step, or the last valid one before it. */
  getLastValidStep(requested: SubscriptionStep): SubscriptionStep {
    this.restore();
    let last: SubscriptionStep = 'marketing';
    // After a login during the checkout, the shopper may turn out to have a subscription.
    const hasSubscription = this.data.path === 'buying' && this.services.auth.user?.subscription;
    if (hasSubscription && requested !== 'success') return last;
    for (const { key, isValid } of SUBSCRIPTION_STEPS) {
      if (!isValid(this.data)) break;
      last = key;
      if (key === requested) break;
    }
    return last;
  }

  /** After the payment, "Back" leads to the plan selection. */
  endPurchase() {
    this.data = { path: this.data.path };
  }

  clear() {
    this.data = {};
  }
}
