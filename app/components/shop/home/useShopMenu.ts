/*
 * Turns the resolved shop tree into what a menu needs: visible children, siblings, promoted
 * entries and side facets. An effect requests the facets for the current list, and the returned
 * `facets` are read from the same service on each render.
 */
import { useEffect } from 'react';
import type { ShopNavItem, ShopTree } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import { listParams, type ShopSource } from '../states/shopSource';

export interface ShopMenuProps {
  tree: ShopTree;
  src?: ShopSource;
}

/**
 * An entry with state `main.shop` and category 12 gets `catalog-nav-main-shop-12`; without either
 * id the last part is left out.
 */
const getId = ({ state = '', params = {} }: ShopNavItem) => {
  const id = params.category_id ?? params.recipe_category_id;
  return `catalog-nav-${state.replace('.', '-')}${id == null ? '' : `-${id}`}`;
};

/** Data shared by `ShopMenu` and `MobileShopMenu`. Fetches the facets of the list. */
export function useShopMenu({ tree, src }: ShopMenuProps) {
  const { eComLightService, get, router, tagsService, utilService } = useServices();
  const facetedSearchService = get(FacetedSearchService);
  const { categorizedFacetsObject, hideFacets } = facetedSearchService;
  const { siblings = [], promoted = [] } = tree;
  const children = tree.children.filter(({ id = '' }) => eComLightService.isNonEComLightCategory({ id }));
  const isCurrent = ({ state = '', params }: ShopNavItem) => utilService.stateIs(state, params);
  // Tests the unfiltered children, so a page whose children are all filtered out still doesn't
  // show its siblings.
  const showSiblings = !tree.children.length && siblings.some(isCurrent);

  useEffect(() => {
    // A failed request is swallowed, and the menu then renders with whatever facets the service
    // holds.
    facetedSearchService.getAllFacets(listParams(src, router.globals.params)).catch(() => {});
  }, [facetedSearchService, router, src]);

  return {
    children,
    siblings,
    promoted,
    showSiblings,
    isCurrent,
    getId,
    facets: (tagsService.useFacetedFilters() && !hideFacets && categorizedFacetsObject.sideFilters) || [],
  };
}
