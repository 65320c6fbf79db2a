/*
 * Builds and logs the events for viewing and for adding offers. Both merge the helper's general
 * sources with those of the caller, let `createPayload` turn them into fields, and log the result
 * under the event's name.
 */
import type { Services } from '../../shell/services';
import { AnalyticsHelper } from './analyticsHelper';
import { ANALYTICS_PAYLOAD_FIELDS, type Sources } from './payloadFields';

const { CART_ID } = ANALYTICS_PAYLOAD_FIELDS.CART;
const { OFFER_DETAILS, OFFER_ORIGIN } = ANALYTICS_PAYLOAD_FIELDS.OFFER;

type OfferEventSources = Pick<Sources, 'offer' | 'offers' | 'offerOrigin' | 'success'>;

/** Events for viewed and added offers. */
export class OfferAnalytics {
  constructor(private readonly services: Services) {}

  /** For an offer's details, or for a page of an offer list. */
  viewOffers({
    offerPageMeta,
    is_modal,
    ...sources
  }: OfferEventSources & { offerPageMeta?: object; is_modal?: boolean }) {
    const analyticsHelper = this.services.get(AnalyticsHelper);
    // The caller's sources come last and so win over the helper's. `offerOrigin` must be in one of
    // the two, at least as `null`, because its field throws if the key is absent.
    const payload = analyticsHelper.createPayload({ ...analyticsHelper.sources(), ...sources }, [
      CART_ID,
      OFFER_DETAILS,
      OFFER_ORIGIN,
    ]);
    analyticsHelper.logAnalytics('store.view_offers', payload, {
      offerPageMeta,
      is_modal: Boolean(is_modal),
    });
  }

  addOffer(sources: OfferEventSources) {
    const analyticsHelper = this.services.get(AnalyticsHelper);
    const payload = analyticsHelper.createPayload({ ...analyticsHelper.sources(), ...sources }, [
      CART_ID,
      OFFER_DETAILS,
    ]);
    analyticsHelper.logAnalytics('store.add_offer', payload);
  }
}
