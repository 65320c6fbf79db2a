import type { RawParams } from '@uirouter/react';
import { useMemo } from 'react';
import { type Services, useServices } from '../../../shell/services';
import { mergePlacements, placementProducts } from '../../content/placements/placementLists';
import { defaultSort, listOf, pageOf } from '../../filters/filterOptions';
import { externalIds, reportedFilters, reportPlacements } from '../../shop/content/listReports';
import { useFetchedList } from '../../shop/content/useFetchedList';
import type { SearchReply } from './searchTexts';

export const PLACEMENT_ROUTE = 'search_placement';

export const searchProvider = ({ config }: Services) => (config.enableTLSearch ? 'tl' : 'tarvex');

/** What the server is asked for. */
export function searchQuery(services: Services, { page, ...params }: RawParams) {
  const { config } = services;
  const { productsPerPage: limit, enableTLSearch } = config;
  return {
    ...params,
    ...offerSources(services, params),
    sort: params.sort ?? defaultSort(services, 'search'),
    offset: (pageOf({ page }) - 1) * limit,
    limit,
    search_provider: searchProvider(services),
    secondary_results: enableTLSearch,
    allow_autocorrect: params.allow_autocorrect !== 'false',
  };
}

/** Where filters have no facets, deals and coupons may be those of certain sources. */
function offerSources({ configConstants }: Services, { tags }: RawParams): RawParams {
  const { enableFacetedSearchFilters, enableTLSearch, hasCouponOfferSources, onSaleOfferSources } = configConstants;
  if (enableFacetedSearchFilters || enableTLSearch) return {};
  const chosen = listOf(tags);
  const source =
    (chosen.includes('has_coupon') && hasCouponOfferSources) || (chosen.includes('on_sale') && onSaleOfferSources);
  return source ? { offer_sources: source } : {};
}

/** The products that the search of the address finds. */
export function useSearchResults(params: RawParams) {
  const services = useServices();
  const { config, searchService } = services;
  const reply = useFetchedList(
    () =>
      services.rest<SearchReply>('GET', ['store_products'], {
        query: searchQuery(services, params),
        headers: { 'X-Snr-Id': searchService.getSnrid() },
      }),
    (found) => report(services, found, params),
  );

  return useMemo(() => {
    const { items, placements } = mergePlacements(reply?.placements, reply?.items);
    const isPrimary = (product: (typeof items)[number]) =>
      !config.enableTLSearch || Boolean(searchService.isPrimaryResult(product));
    return {
      reply,
      placements,
      primary: items.filter(isPrimary),
      secondary: items.filter((product) => !isPrimary(product)),
    };
  }, [reply, config, searchService]);
}

function report(services: Services, reply: SearchReply, params: RawParams) {
  const { analytics, catalogCategoriesService, config, productsService, searchService } = services;
  const { items } = mergePlacements(reply.placements, reply.items);
  const term = params.search_term ?? '';
  const page = pageOf(params);
  const query = searchQuery(services, params);
  const filters = reportedFilters(services, query, (id) => catalogCategoriesService.categoryFromId(String(id))?.name);
  const details = analytics.getProductListAnalytics([...placementProducts(reply), ...reply.items]);
  const primary = config.enableTLSearch ? items.filter((product) => searchService.isPrimaryResult(product)) : items;

  reportPlacements(services, reply, { location: 'search', route: PLACEMENT_ROUTE });
  analytics.logEvent('search results', 'search', term, details.length);
  analytics.logSegmentEvent('search.search_results', {
    search_value: term,
    snrid: searchService.getSnrid(),
    search_results_count: details.length,
    search_results: details,
    search_results_page: page,
    is_autocomplete: params.search_is_autocomplete ?? false,
    sort: query.sort,
    total_results: reply.item_count,
    expected_pages: Math.round(reply.item_count / config.productsPerPage) + 1,
    filters,
    search_provider: reply.search_provider ?? 'tarvex',
    num_primary_results: primary.length,
    num_secondary_results: items.length - primary.length,
  });
  analytics.logSearch({ results: externalIds(items), term });
  analytics.logCriteoStoreProducts({
    items: externalIds(items),
    keyword: term,
    page_number: page,
    filterParams: filters,
  });
  void productsService.getBeacon(reply.onLoadBeacon);
}
