import type { Id } from '../../../shared/records/common';
import type { Offer } from '../../../shared/records/offer';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

/** Shows an offer in a dialog over the current page. */
export class OfferDetailsModalService {
  constructor(private readonly services: Services) {}

  /** Accepts an offer or its ID. */
  open(offer: Offer | Id) {
    const { modals, offersService } = this.services;
    const id = typeof offer === 'object' ? offersService.updateOffer(offersService.getLatest(offer)).id : offer;
    // Keeps a dialog that waits for an answer open below the offer.
    const hasOpenQuestion = modals.dialogs.some(({ options }) => options.backdrop === 'static');
    if (!hasOpenQuestion) modals.dismissAll();
    modals.open(
      () => import('./OfferDetailsDialog').then((code) => code.OfferDetailsDialog),
      { id },
      { windowClass: 'offer-details-modal', size: 'lg', label: texts.aria.offerDetails },
    );
  }
}
