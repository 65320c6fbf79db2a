import { makeAutoObservable } from 'mobx';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type { EnterpriseSubscription } from '../../../shared/records/subscription';
import type { Services } from '../../../shell/services';
import * as api from './storeSubscriptionsApi';

export const BUY_SUBSCRIPTION = 'BUY_SUBSCRIPTION';
export const GIFT_SUBSCRIPTION = 'GIFT_SUBSCRIPTION';
export const REDEEM_SUBSCRIPTION = 'REDEEM_SUBSCRIPTION';

/** Retailer subscriptions, and those of the current user. */
export class StoreSubscriptions {
  userSubscriptions: readonly EnterpriseSubscription[] = [];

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
    return this.services.loadingModule.request(BUY_SUBSCRIPTION, async () => {
      if (await this.hasSubscription()) return;
      await recoverLostResponse(api.buy(this.services, id, payment), () => this.hasSubscription());
    });
  }

  private async hasSubscription() {
    return Boolean((await this.services.auth.fetch()).subscription);
  }

  giftSubscription(id: number, payment: api.Payment, gift: api.Gift) {
    return this.services.loadingModule.request(GIFT_SUBSCRIPTION, () => api.give(this.services, id, payment, gift));
  }

  async getUserSubscriptions() {
    const { items } = await this.services.userApi.user.getSubscriptions();
    this.setUserSubscriptions(items);
  }

  /** A code is valid once, so a lost response is recovered from the subscription list. */
  redeemSubscription(code: string) {
    const { auth, cartService, loadingModule, userApi } = this.services;
    return loadingModule.request(REDEEM_SUBSCRIPTION, async () => {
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

  private setUserSubscriptions(subscriptions: readonly EnterpriseSubscription[]) {
    this.userSubscriptions = subscriptions;
  }
}
