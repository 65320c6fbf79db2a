import { makeAutoObservable } from 'mobx';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type { EnterpriseSubscription } from '../../../shared/records/subscription';
import type { Services } from '../../../shell/services';
import * as api from './storeSubscriptionsApi';

/** Retailer subscriptions, and those of the current user. */
export class StoreSubscriptions {
  userSubscriptions: readonly EnterpriseSubscription[] = [];
  isPaying = false;
  isRedeeming = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.setUserSubscriptions([]);
    });
  }

  async getStoreSubscriptions() {
    const { items } = await api.fetchPlans(this.services);
    return items;
  }

  /** Sends nothing if the user already has a subscription, for example from a purchase whose response was lost. */
  buySubscription(id: number, payment: api.Payment) {
    return this.track('isPaying', async () => {
      if (await this.hasSubscription()) return;
      await recoverLostResponse(api.buy(this.services, id, payment), () => this.hasSubscription());
    });
  }

  private async hasSubscription() {
    return Boolean((await this.services.auth.fetch()).subscription);
  }

  giftSubscription(id: number, payment: api.Payment, gift: api.Gift) {
    return this.track('isPaying', () => api.give(this.services, id, payment, gift));
  }

  async getUserSubscriptions() {
    const { items } = await this.services.userApi.user.getSubscriptions();
    this.setUserSubscriptions(items);
  }

  /** A code is valid once, so a lost response is recovered from the subscription list. */
  redeemSubscription(code: string) {
    const { auth, cartService, userApi } = this.services;
    return this.track('isRedeeming', async () => {
      const { length } = this.userSubscriptions;
      const redeeming = userApi.user
        .createSubscription({ enterprise_subscription_code: code.trim() })
        .then((redeemed) => this.setUserSubscriptions([...this.userSubscriptions, redeemed]));
      await recoverLostResponse<unknown>(redeeming, async () => {
        await this.getUserSubscriptions();
        return this.userSubscriptions.length > length;
      });
      // A subscription in the cart would be a second one.
      cartService.removeSubscriptions().catch(() => {});
      auth.fetch().catch(() => {});
    });
  }

  /** Sets `flag` while the request is pending. */
  private async track(flag: 'isPaying' | 'isRedeeming', request: () => Promise<unknown>) {
    this[flag] = true;
    try {
      await request();
    } finally {
      this[flag] = false;
    }
  }

  private setUserSubscriptions(subscriptions: readonly EnterpriseSubscription[]) {
    this.userSubscriptions = subscriptions;
  }
}
