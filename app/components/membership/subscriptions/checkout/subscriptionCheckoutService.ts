import { makeAutoObservable } from 'mobx';
import type { Services } from '../../../../shell/services';
import { StoreSubscriptions } from '../storeSubscriptions';
import { SUBSCRIPTION_STEPS, type SubscriptionFlowParams, type SubscriptionStep, stateOf } from './steps';

/** What the shopper has chosen on his way to a subscription. It lasts until he leaves these pages. */
export class SubscriptionCheckoutService {
  data: SubscriptionFlowParams = {};

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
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

  goTo(step: SubscriptionStep, found: SubscriptionFlowParams) {
    this.setData(found);
    void this.services.router.stateService.go(stateOf(step));
  }

  /** The wanted step, or the last one before it that can be shown. */
  lastValid(wanted: SubscriptionStep): SubscriptionStep {
    let last: SubscriptionStep = 'marketing';
    // Whether he has one may only be known since he signed in on the way.
    const hasOne = this.data.path === 'buying' && this.services.auth.user?.subscription;
    if (hasOne && wanted !== 'success') return last;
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
