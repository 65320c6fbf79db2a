import type { Offer, OfferProgress } from '../../shared/records/offer';

type OfferData = Pick<OfferProgress, 'id' | 'offer' | 'clipped' | 'completion_count'> &
  Partial<Pick<OfferProgress, 'condition' | 'reward'>>;

/** The retailer's offers and coupons. */
export class OffersService {
  async getOffer(_id: number): Promise<Offer | undefined> {
    return undefined;
  }
  async getOfferData(_id: number, _useCart = true): Promise<OfferData | undefined> {
    return undefined;
  }
}
