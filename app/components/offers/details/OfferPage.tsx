import { observer } from 'mobx-react-lite';
import type { Offer } from '../../../shared/records/offer';
import { usePageTitle } from '../../shop/home/shopPage';
import { OfferDetails } from './OfferDetails';
import { texts } from './texts';

export const OfferPage = observer(function OfferPage({ offer }: { offer: Offer }) {
  usePageTitle(texts.coupons);
  return <OfferDetails key={offer.id} offer={offer} />;
});
