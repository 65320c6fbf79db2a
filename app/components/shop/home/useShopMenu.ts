import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import type { ShopNavItem, ShopSource, ShopTree } from '../states/shopTree';

export interface ShopMenuProps {
  tree: ShopTree;
  src?: ShopSource;
}

const idOf = ({ state = '', params = {} }: ShopNavItem) => {
  const id = params.category_id ?? params.recipe_category_id;
  return `catalog-nav-${state.replace('.', '-')}${id == null ? '' : `-${id}`}`;
};

/** What the menus at the side and on phones have in common. */
export function useShopMenu({ tree, src }: ShopMenuProps) {
  const { eComLightService, facetedSearchService, router, tagsService, utilService } = useServices();
  const { siblings = [], promoted = [] } = tree;
  const children = tree.children.filter(({ id = '' }) => eComLightService.isNonEComLightCategory({ id }));
  const isCurrent = ({ state = '', params }: ShopNavItem) => utilService.stateIs(state, params);
  const showSiblings = !tree.children.length && siblings.some(isCurrent);

  const offerSources = src?.params?.offer_sources;
  useEffect(() => {
    const { params } = router.globals;
    facetedSearchService
      .getAllFacets({ ...params, ...(offerSources && { offer_sources: offerSources }) })
      .catch(() => {});
  }, [facetedSearchService, offerSources, router]);

  return {
    children,
    siblings,
    promoted,
    showSiblings,
    isCurrent,
    idOf,
    hasFacets: tagsService.useFacetedFilters() && !facetedSearchService.hideFacets,
  };
}
