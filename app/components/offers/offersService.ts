import { compareStructural, computed, type IComputedValue, makeAutoObservable, observable } from 'mobx';
import { isRejected, readApiError } from '../../platform/http/apiFailure';
import { FIRST_RETRY_DELAY, recoverLostResponse, retryUntilResponse } from '../../platform/http/lostResponses';
import type { Query } from '../../platform/http/path';
import type { Id } from '../../shared/records/common';
import type { Offer, OfferCondition, OfferProgress } from '../../shared/records/offer';
import type { Services } from '../../shell/services';
import * as api from './offersApi';
import { texts } from './texts';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** The server has clipped or unclipped a coupon. */
    couponOfferClippedStateUpdated: [];
  }
}

/** An offer and the cart's progress towards it. */
export type OfferData = Omit<OfferProgress, 'product_discounts'>;

/** Error message of the server if the shopper has no loyalty card. */
const CARD_REQUIRED_MESSAGE = 'Please add your loyalty card to proceed.';

/** Offers and coupons: their data, the cart's progress and the clipped state. */
export class OffersService {
  /** Cached until the page is reloaded. */
  private readonly cachedOffers = observable.map<string, Offer>({}, { deep: false });
  private readonly requests = new Map<string, Promise<Offer>>();
  private readonly updatingOfferStatePromise = new Map<string, Promise<void>>();
  /** Changes since login. They override `clipped` in all offer records. */
  private readonly clippedStates = observable.map<string, boolean>();
  private readonly observedData = new Map<string, IComputedValue<OfferData | undefined>>();

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'requests' | 'updatingOfferStatePromise' | 'observedData'>(
      this,
      { requests: false, updatingOfferStatePromise: false, observedData: false },
      { deep: false },
    );
  }

  /** Drops the clipped states when the shopper changes. */
  start() {
    this.services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn' || event === 'userLoggingOut') this.clippedStates.clear();
    });
  }

  async getOffers(query: Query) {
    const { items } = await api.fetchAll(this.services, query);
    return items.map((offer) => this.updateOffer(offer));
  }

  async getCouponCategories() {
    return (await api.fetchCouponCategories(this.services)).items;
  }

  fetchPersonalizedOffers() {
    return this.getOffers(this.services.config.offersAndCoupons.queries.offers);
  }

  /** Offers that are earned over several purchases; `null` if the retailer has none. */
  async fetchContinuityOffers() {
    if (!this.services.config.enableContinuityOffers) return null;
    return this.getOffers({ type: 'continuity', include_inactionable: true });
  }

  /** Fetches the products of an offer's condition or reward. */
  getProducts(id: Id, side: api.OfferSide, query: Query) {
    return api.fetchProducts(this.services, id, side, query);
  }

  /** Fetches the first products for each part of an offer. */
  getPartProducts(id: Id, limit: number) {
    return api.fetchPartProducts(this.services, id, limit);
  }

  /** Returns the offer with the cart's progress. Waits for a pending clip. */
  async getOffer(id: Id): Promise<Offer> {
    const key = String(id);
    await this.updatingOfferStatePromise.get(key);
    const offer = this.cachedOffers.get(key) ?? (await this.request(key));
    return { ...offer, clipped: this.isClipped(offer), offer_progress: this.getProgress(offer) };
  }

  private request(key: string) {
    const request = this.requests.get(key) ?? api.fetchOne(this.services, key);
    this.requests.set(key, request);
    return request.then((offer) => this.updateOffer(offer)).finally(() => this.requests.delete(key));
  }

  updateOffer(offer: Offer) {
    this.cachedOffers.set(String(offer.id), offer);
    return offer;
  }

  /** Returns the cached offer. Observable. */
  getCached(id: Id) {
    return this.cachedOffers.get(String(id));
  }

  getLatest(offer: Offer) {
    return this.getCached(offer.id) ?? offer;
  }

  async getOfferData(id: Id): Promise<OfferData> {
    return this.services.cartService.getOfferProgress(id) ?? this.createData(await this.getOffer(id));
  }

  /**
   * Observable version of `getOfferData`; `undefined` until the offer is loaded. Notifies only if the data has changed.
   */
  observeData(id: Id): OfferData | undefined {
    const key = String(id);
    const known = this.observedData.get(key) ?? computed(() => this.readData(key), { equals: compareStructural });
    this.observedData.set(key, known);
    return known.get();
  }

  private readData(key: string) {
    const cartProgress = this.services.cartService.getOfferProgress(key);
    const offer = this.cachedOffers.get(key);
    return cartProgress ?? (offer && this.createData(offer));
  }

  private createData(offer: Offer): OfferData {
    return { id: offer.id, offer, clipped: this.isClipped(offer), ...this.getProgress(offer) };
  }

  private getProgress(offer: Offer) {
    const cartProgress = this.services.cartService.getOfferProgress(offer.id);
    if (!cartProgress) return createEmptyProgress(offer);
    const { condition, reward, completion_count } = cartProgress;
    return { condition, reward, completion_count };
  }

  isClipped({ id, clipped }: Pick<Offer, 'id' | 'clipped'>) {
    return this.clippedStates.get(String(id)) ?? clipped;
  }

  /** Clips or unclips a coupon. Optimistic: reverted with an error message if the request fails. */
  updateClippedState({ id, clipped }: Pick<Offer, 'id' | 'clipped'>): Promise<void> {
    const key = String(id);
    // Serialized, so that the last click wins.
    const before = this.updatingOfferStatePromise.get(key) ?? Promise.resolve();
    const showIfLatest = (isClipped: boolean) => {
      if (this.updatingOfferStatePromise.get(key) === updating) this.setClipped(key, isClipped);
    };
    const applyOffer = (offer: Offer) => {
      showIfLatest(offer.clipped);
      this.services.cartService.refresh();
      this.services.rootScope.broadcast('couponOfferClippedStateUpdated');
    };
    const updating: Promise<void> = before
      .then(() => this.clip(id, clipped))
      .then(applyOffer, (failure) => {
        showIfLatest(!clipped);
        if (!isRejected(failure))
          void this.fetchUntilResponse(id).then((offer) => offer?.clipped === clipped && applyOffer(offer));
        this.showRejection(failure, () => this.updateClippedState({ id, clipped }));
      });
    this.updatingOfferStatePromise.set(key, updating);
    this.setClipped(key, clipped);
    return updating;
  }

  /** After a lost response the coupon is fetched, to see whether it was clipped. */
  private clip(id: Id, clipped: boolean) {
    return recoverLostResponse(api.update(this.services, id, { clipped }), async () => {
      const offer = await api.fetchOne(this.services, id);
      return offer.clipped === clipped ? offer : undefined;
    });
  }

  /** After a lost response the server may have processed the request. */
  private fetchUntilResponse(id: Id) {
    return retryUntilResponse(() => api.fetchOne(this.services, id), FIRST_RETRY_DELAY).catch(() => undefined);
  }

  private setClipped(key: string, isClipped: boolean) {
    this.clippedStates.set(key, isClipped);
  }

  private showRejection(failure: unknown, retry: () => Promise<void>) {
    const { config, errorInspector, errorModalService, router } = this.services;
    if (readApiError(failure).message !== CARD_REQUIRED_MESSAGE) return errorInspector.showError(failure, retry);
    const { disableLoyaltyWhenAccountless, hasLoyalty, loyalty } = config;
    const canAddCard = hasLoyalty && !disableLoyaltyWhenAccountless && !loyalty.disableAddCard;
    if (!canAddCard) return void errorModalService.showMessage(texts.couponsNeedLoyaltyCard);
    errorModalService.open(CARD_REQUIRED_MESSAGE, texts.addLoyaltyCard, texts.close).then(
      () => void router.stateService.go('main.account.loyalty'),
      () => {},
    );
  }

  /** Starts a continuity offer. Optimistic: reverted if the request fails. */
  async startOffer(offer: Offer): Promise<void> {
    const { cartService, errorInspector } = this.services;
    const { continuity, id } = offer;
    if (!continuity) return;
    const started = { ...offer, offer_activated: true, continuity: { ...continuity, offer_activated: true } };
    this.updateOffer(started);
    try {
      this.updateOffer(await api.update(this.services, id, started));
      cartService.refresh();
    } catch (failure) {
      this.updateOffer(offer);
      errorInspector.showError(failure, () => this.startOffer(offer));
    }
  }
}

/** Returns the condition's target, such as quantity or minimum spend; `undefined` for conditions on the entire cart. */
export const getTarget = ({ type, ...targets }: OfferCondition) =>
  type === 'cart' || type === 'none' ? undefined : targets[type];

/** Progress of an offer to which the cart doesn't contribute. */
function createEmptyProgress({
  condition,
  reward,
}: Offer): Pick<OfferData, 'condition' | 'reward' | 'completion_count'> {
  const none = { type: null, current_value: 0, max_value: 0 };
  const required = condition.type === 'cart' ? condition.cart?.min_spend : getTarget(condition)?.quantity;
  return {
    completion_count: 0,
    condition: condition.type === 'none' ? none : { type: condition.type, current_value: 0, max_value: required ?? 0 },
    reward: reward.type === 'none' ? none : { ...none, type: reward.type },
  };
}
