import type { Transition } from '@uirouter/react';
import type { Offer } from '../../../shared/records/offer';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { OfferPage } from './OfferPage';
import { OfferProductsPage } from './OfferProductsPage';

interface OfferProps {
  offer: Offer;
}

/** An offer, and all products that earn it or are earned. */
export default (services: Services) => [
  { name: 'main.offers.details', ...pageView(OfferPage, { offer: (transition) => fetchOffer(services, transition) }) },
  // These are given the offer by the page above them.
  {
    name: 'main.offers.details.conditions',
    ...pageView(({ offer }: OfferProps) => <OfferProductsPage offer={offer} side="condition_products" />),
  },
  {
    name: 'main.offers.details.rewards',
    ...pageView(({ offer }: OfferProps) => <OfferProductsPage offer={offer} side="reward_products" />),
  },
];

async function fetchOffer({ errorInspector, offersService }: Services, transition: Transition) {
  try {
    return await offersService.getOffer(transition.params().offerId);
  } catch (failure) {
    errorInspector.showError(failure);
    throw failure;
  }
}
