/*
 * Switches a coupon's clipped state and starts what follows from clipping: analytics, the offer
 * details if configured, and now and then a request for a rating.
 */
import { OfferAnalytics } from '../../../analytics/flows/offerAnalytics';
import type { Offer } from '../../../shared/records/offer';
import type { Services } from '../../../shell/services';
import { OfferDetailsModalService } from '../details/offerDetailsModalService';

/** Storage key: number of clipped coupons since the last request for a rating. */
const COUNT_KEY = 'coupons_clipped';

/** Clips or unclips a coupon. Optimistic, so it doesn't wait for the response. */
export function clipCoupon(services: Services, coupon: Offer, location: string) {
  const { analytics, config, offersService, rootScope } = services;
  const isClipped = offersService.isClipped(coupon);
  if (isClipped && config.disableCouponUnclipping) return;
  // Works on a copy with the state reversed, so the caller's coupon stays unchanged.
  const offer = { ...coupon, clipped: !isClipped };
  void offersService.updateClippedState(offer);
  // Unclipping ends here. It isn't reported as an offer click and doesn't count towards the
  // rating.
  if (!offer.clipped) return;
  if (!rootScope.modifyingOrder) {
    analytics.logOfferClick(offer, location);
    services.get(OfferAnalytics).addOffer({ offer });
  }
  if (config.openOfferAfterCouponClip) services.get(OfferDetailsModalService).open(offer.id);
  promptForRating(services);
}

/**
 * With a limit of 3, the first two clips store 1 and 2, and the third stores 0 and asks for the
 * rating. A limit of -1 turns this off, and a missing count starts from 0.
 */
function promptForRating({ config, legacyStorage, rateApp }: Services) {
  const limit = config.mobileAppRate.couponsClipped;
  if (limit === -1) return;
  const count = (legacyStorage.getItem<number>(COUNT_KEY) ?? 0) + 1;
  legacyStorage.setItem(COUNT_KEY, count >= limit ? 0 : count);
  if (count >= limit) void rateApp.promptAppReview();
}
