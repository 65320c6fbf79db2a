/*
 * Defines the states for an offer and for its two product lists. The offer is fetched once in
 * `main.offers.details`, and the child states receive it as a prop.
 */
import type { Transition } from '@uirouter/react';
import type { Offer } from '../../../shared/records/offer';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { OfferPage } from './OfferPage';
import { OfferProductsPage } from './OfferProductsPage';

interface OfferProps {
  offer: Offer;
}

/** Pages of an offer and of the products of its conditions and rewards. */
export default (services: Services) => [
  { name: 'main.offers.details', ...pageView(OfferPage, { offer: (transition) => fetchOffer(services, transition) }) },
  // The parent state passes the offer.
  {
    name: 'main.offers.details.conditions',
    ...pageView(({ offer }: OfferProps) => <OfferProductsPage offer={offer} side="condition_products" />),
  },
  {
    name: 'main.offers.details.rewards',
    ...pageView(({ offer }: OfferProps) => <OfferProductsPage offer={offer} side="reward_products" />),
  },
];

/**
 * Loads the offer whose ID is in the transition's parameters and reports a failure to the shopper.
 */
async function fetchOffer({ errorInspector, offersService }: Services, transition: Transition) {
  try {
    // The `await` is needed: a bare `return` would hand over the promise, and a rejection would
    // bypass the `catch` below.
    return await offersService.getOffer(transition.params().offerId);
  } catch (failure) {
    errorInspector.showError(failure);
    // Passes the failure on after reporting it. Otherwise the result would be undefined, and the
    // page would be rendered without an offer.
    throw failure;
  }
}
