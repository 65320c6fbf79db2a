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
    /** The server has taken a coupon for the shopper, or given it back. */
    couponOfferClippedStateUpdated: [];
  }
}

/** An offer, and how far the shopper has come with it. */
export type OfferData = Omit<OfferProgress, 'product_discounts'>;

/** What the server refuses a coupon with when there is no card to keep it on. */
const CARD_REQUIRED_MESSAGE = 'Please add your loyalty card to proceed.';

/** The retailer's offers and coupons: what they are, how far the cart has come with each, and which ones are clipped. */
export class OffersService {
  /** For as long as the shop runs. */
  private readonly cachedOffers = observable.map<string, Offer>({}, { deep: false });
  private readonly requests = new Map<string, Promise<Offer>>();
  private readonly updatingOfferStatePromise = new Map<string, Promise<void>>();
  /** What the shopper has clipped since he came. It holds over the records that lists, cart and windows have. */
  private readonly clippedStates = observable.map<string, boolean>();
  private readonly observedData = new Map<string, IComputedValue<OfferData | undefined>>();

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'requests' | 'updatingOfferStatePromise' | 'observedData'>(
      this,
      { requests: false, updatingOfferStatePromise: false, observedData: false },
      { deep: false },
    );
  }

  /** Another shopper has other coupons. */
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

  /** Offers that are earned over several purchases; nothing where there are none of that kind. */
  async fetchContinuityOffers() {
    if (!this.services.config.enableContinuityOffers) return null;
    return this.getOffers({ type: 'continuity', include_inactionable: true });
  }

  /** The products that earn an offer, or that are earned. */
  getProducts(id: Id, side: api.OfferSide, query: Query) {
    return api.fetchProducts(this.services, id, side, query);
  }

  /** The first of them for each part of an offer. */
  getPartProducts(id: Id, limit: number) {
    return api.fetchPartProducts(this.services, id, limit);
  }

  /** With what the cart has of it now. One that is just being clipped comes as the server then has it. */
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

  /** For an observer: the record as it was fetched or changed last, if it was. */
  getCached(id: Id) {
    return this.cachedOffers.get(String(id));
  }

  getLatest(offer: Offer) {
    return this.getCached(offer.id) ?? offer;
  }

  async getOfferData(id: Id, useCart = true): Promise<OfferData> {
    const counted = useCart && this.services.cartService.getOfferProgress(id);
    return counted || this.createData(await this.getOffer(id));
  }

  /** The same for an observer, as far as it is known. Whoever shows it is drawn again only when it has changed. */
  observeData(id: Id): OfferData | undefined {
    const key = String(id);
    const known = this.observedData.get(key) ?? computed(() => this.readData(key), { equals: compareStructural });
    this.observedData.set(key, known);
    return known.get();
  }

  private readData(key: string) {
    const counted = this.services.cartService.getOfferProgress(key);
    const offer = this.cachedOffers.get(key);
    return counted ?? (offer && this.createData(offer));
  }

  private createData(offer: Offer): OfferData {
    return { id: offer.id, offer, clipped: this.isClipped(offer), ...this.getProgress(offer) };
  }

  private getProgress(offer: Offer) {
    const counted = this.services.cartService.getOfferProgress(offer.id);
    if (!counted) return createEmptyProgress(offer);
    const { condition, reward, completion_count } = counted;
    return { condition, reward, completion_count };
  }

  isClipped({ id, clipped }: Pick<Offer, 'id' | 'clipped'>) {
    return this.clippedStates.get(String(id)) ?? clipped;
  }

  /**
   * Takes the coupon as the record says. It shows at once, wherever the coupon does; when the server refuses, it is taken
   * back, and the shopper reads why.
   */
  updateClippedState({ id, clipped }: Pick<Offer, 'id' | 'clipped'>): Promise<void> {
    const key = String(id);
    // The last press counts, whichever answer comes last.
    const before = this.updatingOfferStatePromise.get(key) ?? Promise.resolve();
    const show = (isClipped: boolean) => {
      if (this.updatingOfferStatePromise.get(key) === updating) this.setClipped(key, isClipped);
    };
    const take = (offer: Offer) => {
      show(offer.clipped);
      this.services.cartService.refresh();
      this.services.rootScope.broadcast('couponOfferClippedStateUpdated');
    };
    const updating: Promise<void> = before
      .then(() => this.clip(id, clipped))
      .then(take, (failure) => {
        show(!clipped);
        if (!isRejected(failure)) void this.fetchUntilResponse(id).then((offer) => offer?.clipped === clipped && take(offer));
        this.showRejection(failure, () => this.updateClippedState({ id, clipped }));
      });
    this.updatingOfferStatePromise.set(key, updating);
    this.setClipped(key, clipped);
    return updating;
  }

  /** When the answer is lost, the coupon itself says what has become of it. */
  private clip(id: Id, clipped: boolean) {
    return recoverLostResponse(api.update(this.services, id, { clipped }), async () => {
      const offer = await api.fetchOne(this.services, id);
      return offer.clipped === clipped ? offer : undefined;
    });
  }

  /** The server may have taken what counts as lost here. */
  private fetchUntilResponse(id: Id) {
    return retryUntilResponse(() => api.fetchOne(this.services, id), FIRST_RETRY_DELAY).catch(() => undefined);
  }

  private setClipped(key: string, isClipped: boolean) {
    this.clippedStates.set(key, isClipped);
  }

  private showRejection(failure: unknown, tryAgain: () => Promise<void>) {
    const { config, errorInspector, errorModalService, router } = this.services;
    const { message } = readApiError(failure);
    const { disableLoyaltyWhenAccountless, hasLoyalty, loyalty } = config;
    const canAddCard = hasLoyalty && !disableLoyaltyWhenAccountless && !loyalty.disableAddCard;
    if (!canAddCard || message !== CARD_REQUIRED_MESSAGE) return errorInspector.showError(failure, tryAgain);
    errorModalService.open(message, texts.addLoyaltyCard, texts.close).then(
      () => void router.stateService.go('main.account.loyalty'),
      () => {},
    );
  }

  /** Starts a card of stamps. It shows at once, and is taken back when the server refuses. */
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

/** What is asked for of the goods that the condition names. */
export const getTarget = ({ type, ...targets }: OfferCondition) =>
  type === 'cart' || type === 'none' ? undefined : targets[type];

/** For an offer of which the cart has nothing. */
function createEmptyProgress({ condition, reward }: Offer): Pick<OfferData, 'condition' | 'reward' | 'completion_count'> {
  const none = { type: null, current_value: 0, max_value: 0 };
  const asked = condition.type === 'cart' ? condition.cart?.min_spend : getTarget(condition)?.quantity;
  return {
    completion_count: 0,
    condition: condition.type === 'none' ? none : { type: condition.type, current_value: 0, max_value: asked ?? 0 },
    reward: reward.type === 'none' ? none : { ...none, type: reward.type },
  };
}
