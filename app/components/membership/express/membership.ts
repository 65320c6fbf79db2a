import { makeAutoObservable } from 'mobx';
import { isRejected } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type {
  ExpressCurrentSubscription,
  ExpressSubscriptionChange,
  ExpressSubscriptionPlan,
  NewExpressSubscription,
} from '../../../shared/records/membership';
import { builtInConfig } from '../../../shell/config/builtin/builtin';
import { mergeConfigs } from '../../../shell/config/layers';
import type { Services } from '../../../shell/services';
import { type MembershipSettings, membershipSettings } from '../settings/settings';
import { matchesChange } from './matchesChange';
import * as api from './membershipApi';

/** Same on every server. The ids of the other plans have to be fetched. */
export const TRIAL_PLAN_ID = 1;

type PlanTerm = 'trial' | 'year' | 'month';

/** Actions of the paid membership. Its state is in `Express`. */
export class Membership {
  private eligibleSubscriptions: readonly ExpressSubscriptionPlan[] | undefined = undefined;
  private pendingFetch: Promise<ExpressCurrentSubscription> | undefined = undefined;
  /** Pending purchase or gift card redemption. */
  pendingSubscribe: Promise<ExpressCurrentSubscription> | undefined = undefined;
  private isChanging = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.reset();
    });
  }

  /** Built-in settings, overridden by `config.tlExpress`. */
  get settings() {
    const { tlExpress } = this.services.config;
    return mergeConfigs<MembershipSettings & typeof tlExpress>({ ...membershipSettings } as never, tlExpress);
  }

  private get subscription() {
    return this.services.express.userCurrentSubscription?.subscription;
  }

  get hasSubscription() {
    return Boolean(this.subscription?.subscription_plan);
  }

  /** True if the membership starts with the order. Otherwise the shopper is asked for a card after the order. */
  get shouldCreateSubscriptionAtCheckout() {
    const { optionalComponents } = builtInConfig;
    return optionalComponents.length === 1 && optionalComponents[0] === 'Stripe';
  }

  // Server state

  /** Returns the known state or shares a pending request; with `force`, always sends a new one. */
  getCurrentSubscription(force = false): Promise<ExpressCurrentSubscription> {
    const { userCurrentSubscription: current } = this.services.express;
    if (!force && current) return Promise.resolve(current);
    if (!force && this.pendingFetch) return this.pendingFetch;
    const fetching: Promise<ExpressCurrentSubscription> = this.fetchCurrentSubscription(
      () => this.pendingFetch === fetching,
    );
    this.pendingFetch = fetching;
    return fetching;
  }

  /** Ignores a response if a newer request was sent or another shopper has logged in. */
  private async fetchCurrentSubscription(isLatest: () => boolean) {
    try {
      const current = await api.fetchCurrent(this.services);
      if (isLatest()) this.setCurrent(current);
      return current;
    } finally {
      if (isLatest()) this.onFetchEnd();
    }
  }

  private onFetchEnd() {
    this.pendingFetch = undefined;
    this.services.express.hasLoaded = true;
  }

  /** Ignores errors. */
  async refresh(force = false) {
    await this.getCurrentSubscription(force).catch(() => {});
  }

  /** Rejects if the response contains no plans. */
  async fetchEligibleSubscriptionPlans(force = false) {
    if (force || !this.eligibleSubscriptions) {
      const { subscription_plans } = await api.fetchPlans(this.services);
      this.eligibleSubscriptions = subscription_plans;
    }
    if (!this.eligibleSubscriptions) throw new Error('There are no plans');
    const isTrialEligible = this.services.express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
    return this.eligibleSubscriptions.filter(({ id }) => isTrialEligible || id !== TRIAL_PLAN_ID);
  }

  /** Returns `undefined` if the shopper is not eligible for the plan. */
  async getPlanIds(term: PlanTerm): Promise<number | undefined> {
    if (term === 'trial') return TRIAL_PLAN_ID;
    const plans = await this.fetchEligibleSubscriptionPlans();
    return plans.find(({ term_length }) => term_length === term)?.id;
  }

  // Changes

  /** Starts a membership, if there is none. Calls during a pending purchase share its result. */
  subscribe(request: NewExpressSubscription) {
    this.pendingSubscribe ??= this.createSubscription(request).finally(() => this.onSubscribeEnd());
    return this.pendingSubscribe;
  }

  private onSubscribeEnd() {
    this.pendingSubscribe = undefined;
  }

  private async createSubscription(request: NewExpressSubscription) {
    // The membership may have been started on another device, or by a purchase whose response was lost.
    const current = await this.getCurrentSubscription(true).catch((failure) => {
      // The request may be rejected for a shopper without a Trellisco account.
      if (!isRejected(failure)) throw failure;
    });
    if (current?.subscription?.id) return current;
    const creating = api.create(this.services, request).then((reply) => this.applyReply(reply));
    return recoverLostResponse(creating, async () => {
      const created = await this.getCurrentSubscription(true);
      return created.subscription?.id ? created : undefined;
    });
  }

  /** Runs one change at a time. On failure, shows an error message and resolves to `true`. */
  async runChange(request: () => Promise<unknown>, onSuccess = () => {}) {
    const { errorInspector, rootScope } = this.services;
    if (this.isChanging) return false;
    this.isChanging = true;
    const hasFailed = await rootScope.withLoadingBar(request()).then(
      () => false,
      (failure) => {
        errorInspector.showError(failure, async () => void (await this.runChange(request, onSuccess)));
        return true;
      },
    );
    this.isChanging = false;
    if (!hasFailed) onSuccess();
    return hasFailed;
  }

  async updateSubscription(changes: Omit<ExpressSubscriptionChange, 'subscription_id'>) {
    try {
      const subscription_id = this.subscription?.id;
      if (!subscription_id) throw new Error('There is no membership');
      return await this.applyReply(await api.update(this.services, { subscription_id, ...changes }));
    } catch (failure) {
      // The subscription may have been changed on another device, or by this request if its response was lost.
      const current = await this.getCurrentSubscription(true).catch(() => undefined);
      // Cancelling an ended subscription is rejected, but the result is as requested.
      const isInvalid = isRejected(failure) && !changes.cancel;
      if (!current || isInvalid || !matchesChange(current, changes)) throw failure;
      return current;
    }
  }

  /** Changes the plan of the next period. Re-fetches the card first, because another device may have changed it. */
  async updateMembershipPlan(next_subscription_plan_id: number) {
    const current = await fetchOptional(() => api.fetchCurrent(this.services));
    const { ext_instrument_id: ext_id, ext_payer_id } = current?.subscription ?? this.subscription ?? {};
    return this.updateSubscription({ ext_id, ext_payer_id, next_subscription_plan_id });
  }

  toggleReminder() {
    return this.updateSubscription({ send_reminder_email: this.subscription?.send_reminder_on ? 'false' : 'true' });
  }

  /** Starts or extends a membership. Trims the code, because it is often pasted. */
  redeemGiftCard(code: string) {
    this.pendingSubscribe ??= this.redeem(code.trim()).finally(() => this.onSubscribeEnd());
    return this.pendingSubscribe;
  }

  /** A code is valid once, so a lost response is recovered from the membership's end date. */
  private async redeem(code: string) {
    const before = (await this.getCurrentSubscription()).subscription?.end_date;
    const redeeming = api.redeemGiftCard(this.services, code).then((reply) => this.setCurrent(reply));
    return recoverLostResponse(redeeming, async () => {
      const current = await this.getCurrentSubscription(true);
      return current.subscription && current.subscription.end_date !== before ? current : undefined;
    });
  }

  /** Applies the reply first, because the following request may fail. */
  private async applyReply(reply: ExpressCurrentSubscription) {
    this.setCurrent(reply);
    await this.getCurrentSubscription(true).catch(() => {});
    return reply;
  }

  private setCurrent(current: ExpressCurrentSubscription) {
    const { auth, express } = this.services;
    express.userCurrentSubscription = current;
    if (!current.subscription) return current;
    // After a later cancellation, the shopper must not be opted in again.
    express.isTlExpressOptedIn = false;
    // Joining links the Trellisco account, which the account pages require.
    if (!auth.user?.tl_linked) auth.fetch().catch(() => {});
    return current;
  }

  private reset() {
    const { express } = this.services;
    Object.assign(express, { userCurrentSubscription: undefined, hasLoaded: false, isTlExpressOptedIn: false });
    this.eligibleSubscriptions = undefined;
    this.pendingFetch = undefined;
  }
}
