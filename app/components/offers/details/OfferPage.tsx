import type { Offer } from '../../../shared/records/offer';
import { usePageTitle } from '../../shop/home/shopPage';
import { texts } from '../texts';
import { OfferDetails } from './OfferDetails';

export function OfferPage({ offer }: { offer: Offer }) {
  usePageTitle(texts.coupons);
  return <OfferDetails key={offer.id} offer={offer} />;
}
