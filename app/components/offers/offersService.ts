import type { Query } from '../../platform/http/path';
import type { Offer, OfferProgress } from '../../shared/records/offer';
import type { Services } from '../../shell/services';
import * as api from './offersApi';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** The server has taken a coupon for the shopper, or given it back. */
    couponOfferClippedStateUpdated: [];
  }
}

type OfferData = Pick<OfferProgress, 'id' | 'offer' | 'clipped' | 'completion_count'> &
  Partial<Pick<OfferProgress, 'condition' | 'reward'>>;

/** The retailer's offers and coupons. */
export class OffersService {
  constructor(private readonly services: Services) {}

  async getOffers(query: Query) {
    return (await api.fetchAll(this.services, query)).items;
  }

  async getCouponCategories() {
    return (await api.fetchCouponCategories(this.services)).items;
  }

  async getOffer(_id: number): Promise<Offer | undefined> {
    return undefined;
  }
  async getOfferData(_id: number, _useCart = true): Promise<OfferData | undefined> {
    return undefined;
  }
}
