import { makeAutoObservable } from 'mobx';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type { EnterpriseSubscription } from '../../../shared/records/subscription';
import type { Services } from '../../../shell/services';
import * as api from './storeSubscriptionsApi';

export const BUY_SUBSCRIPTION = 'BUY_SUBSCRIPTION';
export const GIFT_SUBSCRIPTION = 'GIFT_SUBSCRIPTION';
export const REDEEM_SUBSCRIPTION = 'REDEEM_SUBSCRIPTION';

/** The retailer's own plans, and those that the shopper has: the one place where they are kept. */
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

  /** It is paid once: the shopper may have one since, also by a purchase of which only the answer was lost. */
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

  /** A code serves once: whether it has, the list tells, also when the answer was lost. */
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
      // Nobody pays for a second one.
      cartService.removeSubscriptions().catch(() => {});
      auth.fetch().catch(() => {});
    });
  }

  private setUserSubscriptions(subscriptions: readonly EnterpriseSubscription[]) {
    this.userSubscriptions = subscriptions;
  }
}
