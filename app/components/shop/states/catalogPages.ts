/*
 * Collects the route declarations of the shop, search and product pages into one flat array. It
 * starts the faceted search service first, then builds one context with the services and menu
 * entries and hands that same context to each shop state builder. The search and product builders
 * take only the services, and their states follow those of the shop.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import { productState } from '../../product/details/productState';
import { searchStates } from '../../search/results/searchStates';
import { catalogStates } from './catalogStates';
import { collectionStates, departmentStates } from './collectionStates';
import { shopEntries } from './entries';
import { flyerStates } from './flyerStates';
import { offerStates } from './offerStates';
import { purchaseStates } from './purchaseStates';
import { recipeStates } from './recipeStates';

/** States of the shop, the search results and the product page. */
export default function catalogPages(services: Services): ReactStateDeclaration[] {
  services.get(FacetedSearchService).start();
  const context = { services, entries: shopEntries(services) };
  const shop = [
    catalogStates,
    purchaseStates,
    collectionStates,
    departmentStates,
    flyerStates,
    offerStates,
    recipeStates,
  ].flatMap((states): ReactStateDeclaration[] => states(context));
  return [...shop, ...searchStates(services), productState(services)];
}
