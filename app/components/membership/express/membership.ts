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

/** The trial is the one plan whose id every server knows. */
export const TRIAL_PLAN_ID = 1;

type PlanTerm = 'trial' | 'year' | 'month';

/** What is done with the paid membership. The record itself stands in `Express`, where every page sees it. */
export class Membership {
  /** The plans that the shopper may have. */
  eligibleSubscriptions: readonly ExpressSubscriptionPlan[] | undefined = undefined;
  private pendingFetch: Promise<ExpressCurrentSubscription> | undefined = undefined;
  /** A purchase, or a gift card, that is on its way. */
  pendingSubscribe: Promise<ExpressCurrentSubscription> | undefined = undefined;
  private isChanging = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.reset();
    });
  }

  /** How the membership is sold: the configuration's settings over those that are built in. */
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

  /** The membership begins with the order; otherwise the shopper is asked for a card after it. */
  get shouldCreateSubscriptionAtCheckout() {
    const { optionalComponents } = builtInConfig;
    return optionalComponents.length === 1 && optionalComponents[0] === 'Stripe';
  }

  // What the server has

  /** Who asks while an answer is on its way shares it; `force` always asks anew. */
  getCurrentSubscription(force = false): Promise<ExpressCurrentSubscription> {
    const { userCurrentSubscription: known } = this.services.express;
    if (!force && known) return Promise.resolve(known);
    if (!force && this.pendingFetch) return this.pendingFetch;
    const fetching: Promise<ExpressCurrentSubscription> = this.fetchCurrentSubscription(
      () => this.pendingFetch === fetching,
    );
    this.pendingFetch = fetching;
    return fetching;
  }

  /** An answer that comes after one was asked for anew, or after another shopper has signed in, is out of date. */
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

  /** For whoever shows what is known, and does without an answer. */
  async refresh(force = false) {
    await this.getCurrentSubscription(force).catch(() => {});
  }

  /** Rejects when the server names no plans. */
  async fetchEligibleSubscriptionPlans(force = false) {
    if (force || !this.eligibleSubscriptions) {
      const { subscription_plans } = await api.fetchPlans(this.services);
      this.eligibleSubscriptions = subscription_plans;
    }
    if (!this.eligibleSubscriptions) throw new Error('There are no plans');
    const isTrialEligible = this.services.express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
    return this.eligibleSubscriptions.filter(({ id }) => isTrialEligible || id !== TRIAL_PLAN_ID);
  }

  /** The id of the plan of that term, if the shopper may have one. */
  async getPlanIds(term: PlanTerm): Promise<number | undefined> {
    if (term === 'trial') return TRIAL_PLAN_ID;
    const plans = await this.fetchEligibleSubscriptionPlans();
    return plans.find(({ term_length }) => term_length === term)?.id;
  }

  // What the shopper wants

  /** Begins a membership, where there is none. Who asks once more meanwhile joins the first. */
  subscribe(request: NewExpressSubscription) {
    this.pendingSubscribe ??= this.createSubscription(request).finally(() => this.onSubscribeEnd());
    return this.pendingSubscribe;
  }

  private onSubscribeEnd() {
    this.pendingSubscribe = undefined;
  }

  private async createSubscription(request: NewExpressSubscription) {
    // It may have begun on another device, or with a purchase of which only the answer was lost.
    const current = await this.getCurrentSubscription(true).catch((failure) => {
      // Of who has no account with the maker yet it may know nothing.
      if (!isRejected(failure)) throw failure;
    });
    if (current?.subscription?.id) return current;
    const making = api.create(this.services, request).then((answer) => this.applyReply(answer));
    return recoverLostResponse(making, async () => {
      const made = await this.getCurrentSubscription(true);
      return made.subscription?.id ? made : undefined;
    });
  }

  /** One change at a time. Answers whether it has failed: then the shopper is told, and nothing follows. */
  async runChange(request: () => Promise<unknown>, follow = () => {}) {
    const { errorInspector, rootScope } = this.services;
    if (this.isChanging) return false;
    this.isChanging = true;
    const hasFailed = await rootScope.withLoadingBar(request()).then(
      () => false,
      (failure) => {
        errorInspector.showError(failure, async () => void (await this.runChange(request, follow)));
        return true;
      },
    );
    this.isChanging = false;
    if (!hasFailed) follow();
    return hasFailed;
  }

  async updateSubscription(changes: Omit<ExpressSubscriptionChange, 'subscription_id'>) {
    try {
      const subscription_id = this.subscription?.id;
      if (!subscription_id) throw new Error('There is no membership');
      return await this.applyReply(await api.update(this.services, { subscription_id, ...changes }));
    } catch (failure) {
      // It may have been changed or ended elsewhere, or by this request, of which only the answer was lost.
      const current = await this.getCurrentSubscription(true).catch(() => undefined);
      // What has ended can't be ended again.
      const isRefused = isRejected(failure) && !changes.cancel;
      if (!current || isRefused || !matchesChange(current, changes)) throw failure;
      return current;
    }
  }

  /** The next period has that plan. Its card stays, also one that another device has chosen since. */
  async updateMembershipPlan(next_subscription_plan_id: number) {
    const current = await fetchOptional(() => api.fetchCurrent(this.services));
    const { ext_instrument_id: ext_id, ext_payer_id } = current?.subscription ?? this.subscription ?? {};
    return this.updateSubscription({ ext_id, ext_payer_id, next_subscription_plan_id });
  }

  /** Without a value the reminder is turned over. */
  toggleReminder(isWanted = !this.subscription?.send_reminder_on) {
    return this.updateSubscription({ send_reminder_email: isWanted ? 'true' : 'false' });
  }

  /** A membership begins with it, too. Codes are copied with blanks around them. */
  redeemGiftCard(code: string) {
    this.pendingSubscribe ??= this.redeem(code.trim()).finally(() => this.onSubscribeEnd());
    return this.pendingSubscribe;
  }

  /** The code serves once: whether it has, the membership tells, also when the answer was lost. */
  private async redeem(code: string) {
    const before = (await this.getCurrentSubscription()).subscription?.end_date;
    const redeeming = api.redeemGiftCard(this.services, code).then((answer) => this.setCurrent(answer));
    return recoverLostResponse(redeeming, async () => {
      const current = await this.getCurrentSubscription(true);
      return current.subscription && current.subscription.end_date !== before ? current : undefined;
    });
  }

  /** What has been answered holds, also when the server can't be asked again. */
  private async applyReply(answer: ExpressCurrentSubscription) {
    this.setCurrent(answer);
    await this.getCurrentSubscription(true).catch(() => {});
    return answer;
  }

  private setCurrent(current: ExpressCurrentSubscription) {
    const { auth, express } = this.services;
    express.userCurrentSubscription = current;
    if (!current.subscription) return current;
    // Whoever ends it again hasn't asked for another one.
    express.isTlExpressOptedIn = false;
    // Its pages are open to linked accounts alone, and this one was linked with it.
    if (!auth.user?.tl_linked) auth.fetch().catch(() => {});
    return current;
  }

  /** Another shopper has another membership. */
  private reset() {
    const { express } = this.services;
    Object.assign(express, { userCurrentSubscription: undefined, hasLoaded: false, isTlExpressOptedIn: false });
    Object.assign(this, { eligibleSubscriptions: undefined, fetching: undefined });
  }
}
