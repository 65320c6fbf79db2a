/*
 * Renders the outcome of a product search: an error, a placeholder, the empty state or the product
 * cells. The state comes in through the props from `useSearchResults`; the components here fetch
 * nothing themselves. Primary products are shown together with the placements, related products
 * follow under their own heading, and one pager serves the whole list. The loading flag is read in
 * a wrapper of its own, apart from the cells.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { PlaceholderImage } from '../../../shared/display/PlaceholderImage';
import { ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { toPlacementTile } from '../../content/placements/placementLists';
import { toList } from '../../filters/filterOptions';
import { CellContainer } from '../../product/layout/CellContainer';
import { ContinueShopping, EmptyMessage, OtherModesMessage, otherModes } from '../../shop/content/EmptyMessage';
import { ListFailure } from '../../shop/content/ListFailure';
import { ListPager } from '../../shop/content/ListPager';
import { useAnalyticScope } from '../../shop/content/useAnalyticScope';
import type { SearchReply } from './searchTexts';
import { texts } from './texts';
import { PLACEMENT_ROUTE, type useSearchResults } from './useSearchResults';

const SOURCE = 'Search Results';

/** Primary results and related products. */
export const SearchProducts = observer(function SearchProducts(results: ReturnType<typeof useSearchResults>) {
  const { reply, placements, primary, secondary, failed } = results;
  const { placementsService, router } = useServices();
  const analyticScope = useAnalyticScope();
  const department = { label: router.globals.params.search_term as string | undefined };
  // The order of these checks matters. A failed first load has no reply either and would otherwise
  // show the placeholder for good. The lists mean "nothing found" only once a reply exists, and
  // placements or related products alone are enough to avoid the empty state.
  if (failed) return <ListFailure {...failed} />;
  if (!reply) return <PlaceholderImage type="productCell" />;
  if (!primary.length && !placements.length && !secondary.length) return <NothingFound reply={reply} />;

  // Shared by both containers, so primary and related products report the same source, scope and
  // department when added to the cart.
  const cells = { addToCartSource: SOURCE, analyticScope, department };
  return (
    <DimWhileLoading>
      <CellContainer
        {...cells}
        items={primary}
        placements={placements}
        placementClickName="search placement ID"
        handleImagePlacementClick={(placement, index) =>
          placementsService.handleImagePlacementClick(toPlacementTile(placement, PLACEMENT_ROUTE), 'search', index)
        }
      />
      {secondary.length > 0 && (
        <>
          <h2>{texts.relatedSearchResults}</h2>
          <CellContainer {...cells} items={secondary} />
        </>
      )}
      <ListPager itemCount={reply.item_count} clickCategory="search pagination" />
    </DimWhileLoading>
  );
});

/** Dims the results while the next ones load. A separate component, so that the cells don't render again. */
const DimWhileLoading = observer(function DimWhileLoading({ children }: { children: ReactNode }) {
  // When the flag changes, this component renders again, but `children` is still the element that
  // the parent created, so React can skip the cells.
  const { rootScope } = useServices();
  return (
    <div className="search-results" aria-busy={rootScope.isAppLoading}>
      {children}
    </div>
  );
});

/** Offers other shopping modes with results, or a way back. The page header says that nothing was found. */
const NothingFound = observer(function NothingFound({ reply }: { reply: SearchReply }) {
  const { router } = useServices();
  const { search_term = '', tags, brand_name, brand_names } = router.globals.params;
  const modes = otherModes(reply);
  // Other modes are offered only without tags, since with tags the filter itself may be what
  // excludes the products. The term is cut to 50 characters to keep the message short.
  if (modes.length && !toList(tags).length)
    return <OtherModesMessage modes={modes} term={String(search_term).slice(0, 50)} />;
  // `length` works for a single string and for a list, and an empty one doesn't count as a filter.
  // The link clears the filters and the page but doesn't name `search_term`, so the same search is
  // repeated.
  return (
    <EmptyMessage>
      {[tags, brand_name, brand_names].some((filter) => filter?.length) ? (
        <ButtonLink
          to="main.search"
          params={{ tags: null, brand_name: null, brand_names: null, group_display_name: null, page: null }}
        >
          {texts.tryWithoutFilters}
        </ButtonLink>
      ) : (
        <ContinueShopping />
      )}
    </EmptyMessage>
  );
});
