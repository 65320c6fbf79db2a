/*
 * Shows an offer as a page of its own, under the page title for coupons.
 */
import { observer } from 'mobx-react-lite';
import { usePageTitle } from '../../../shared/hooks/effects';
import type { Offer } from '../../../shared/records/offer';
import { OfferDetails } from './OfferDetails';
import { texts } from './texts';

export const OfferPage = observer(function OfferPage({ offer }: { offer: Offer }) {
  usePageTitle(texts.coupons);
  // The key remounts the details for another offer, so its view is logged too.
  return <OfferDetails key={offer.id} offer={offer} />;
});
