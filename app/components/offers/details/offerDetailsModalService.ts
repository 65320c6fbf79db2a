import type { Id } from '../../../shared/records/common';
import type { Offer } from '../../../shared/records/offer';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

/** The page of an offer as a window over the current one. */
export class OfferDetailsModalService {
  constructor(private readonly services: Services) {}

  /** Takes the whole offer, or the id of one that may still have to be fetched. */
  open(offer: Offer | Id) {
    const { legacyModalService, modals, offersService } = this.services;
    const id = typeof offer === 'object' ? offersService.updateOffer(offersService.getLatest(offer)).id : offer;
    // A question stays open below it: the shopper may want to know more before he answers.
    const hasOpenQuestion = modals.dialogs.some(({ options }) => options.backdrop === 'static');
    if (!hasOpenQuestion) legacyModalService.closeOpenModals();
    modals
      .open(
        () => import('./OfferDetailsDialog').then((code) => code.OfferDetailsDialog),
        { id },
        { windowClass: 'offer-details-modal', size: 'lg', label: texts.aria.offerDetails },
      )
      .result.catch(() => {});
  }
}
