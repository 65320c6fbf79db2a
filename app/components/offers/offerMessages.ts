/*
 * Answers requests of the host page for offers by sending messages through `kovraCommService`.
 * `respond` picks a handler by event type. Continuity and personalized offers are fetched and sent
 * once per request, while the cart's offers start a subscription that keeps sending. That
 * subscription is the only state, held in `stopWatching`.
 */
import { reaction } from 'mobx';
import { EventType } from '../../platform/comm/eventType';
import type { Offer } from '../../shared/records/offer';
import type { Services } from '../../shell/services';

/** Fields that all messages contain. */
const getCommonFields = ({ id, ext_id, start_date, end_date }: Offer) => ({ id, ext_id, start_date, end_date });

type OffersRequest = (typeof EventType)['GETCONTINUTIYOFFERS' | 'GETOFFERS' | 'GETPERSONALIZEDOFFERS'];

/** Sends the shopper's offers to the host page. Sends nothing while there is no data. */
export class OfferMessages {
  /**
   * Ends the current subscription. It starts as an empty function, so the first request can call
   * it without a check.
   */
  private stopWatching = () => {};

  constructor(private readonly services: Services) {}

  respond(request: OffersRequest) {
    // The `Record` type makes the compiler demand a handler for each kind of request.
    const handlers: Record<OffersRequest, () => unknown> = {
      [EventType.GETCONTINUTIYOFFERS]: () => this.sendContinuityOffersMessage(),
      [EventType.GETOFFERS]: () => this.sendOffersMessage(),
      [EventType.GETPERSONALIZEDOFFERS]: () => this.sendPersonalizedOffersMessage(),
    };
    return handlers[request]();
  }

  private async sendContinuityOffersMessage() {
    const offers = await this.services.offersService.fetchContinuityOffers();
    // Without a result no message is sent, so the host page can't count on an answer.
    if (!offers) return;
    const continuityOffers = offers.map((offer) => ({
      offer_activated: offer.continuity?.offer_activated,
      name: offer.name,
      ...getCommonFields(offer),
    }));
    this.services.kovraCommService.send({ eventType: EventType.CONTINUTIYOFFERS, payload: { continuityOffers } });
  }

  /**
   * Sends the cart's offers now and after each cart update. Further requests replace the subscription, so that each
   * update is sent once.
   */
  private sendOffersMessage() {
    const { cartService, kovraCommService } = this.services;
    this.stopWatching();
    // The first function is tracked, and the second runs when `offer_progress` changes.
    // `fireImmediately` answers the request itself if the cart is already loaded.
    this.stopWatching = reaction(
      () => cartService.cart?.offer_progress,
      (progress) => {
        // The cart may not be loaded yet or may have no progress. The subscription stays and sends
        // once there is some.
        if (!progress) return;
        const offers = progress.map(({ id, clipped, offer }) => {
          const { offer_type, description } = offer;
          // `clipped` and `id` come last, so the ID of the progress entry replaces the one from
          // the offer's common fields.
          return { offer_type, description, ...getCommonFields(offer), clipped, id };
        });
        kovraCommService.send({ eventType: EventType.OFFERS, payload: { offers } });
      },
      { fireImmediately: true },
    );
  }

  private async sendPersonalizedOffersMessage() {
    const found = await this.services.offersService.fetchPersonalizedOffers();
    const offers = found.map((offer) => {
      // This message names the field `offerType`, while the one with the cart's offers has
      // `offer_type`. The host page reads these names, so they must not be unified here alone.
      const { offer_type: offerType, clipped, description } = offer;
      return { offerType, clipped, description, ...getCommonFields(offer) };
    });
    this.services.kovraCommService.send({
      eventType: EventType.PERSONALIZEDOFFERS,
      payload: { total: offers.length, offers },
    });
  }
}
