/*
 * Fetches the product results for the URL parameters, sorts them into groups and reports them.
 * `searchQuery` builds the request, `useFetchedList` holds the reply, and `splitResults` serves
 * both the page and `logResults`, so both use the same division into primary and secondary
 * results.
 */
import type { RawParams } from '@uirouter/react';
import { useMemo } from 'react';
import type { StoreProduct } from '../../../shared/records/product';
import { type Services, useServices } from '../../../shell/services';
import { mergePlacements, placementProducts } from '../../content/placements/placementLists';
import { getPage, hasFacets, listQuery, offerSources } from '../../filters/filterOptions';
import { externalIds, reportedFilters, reportPlacements } from '../../shop/content/listReports';
import { fetchPage } from '../../shop/content/shopListsApi';
import { useFetchedList } from '../../shop/content/useFetchedList';
import { SearchService } from '../service/searchService';
import type { SearchReply } from './searchTexts';

export const PLACEMENT_ROUTE = 'search_placement';

/**
 * Names the provider in the request. The log prefers the name given in the reply.
 */
export const searchProvider = ({ config }: Services) => (config.enableTLSearch ? 'tl' : 'tarvex');

function searchQuery(services: Services, params: RawParams): RawParams {
  // Takes `page` out, so the request does not contain it.
  const { page: _, ...query } = listQuery(services, params, 'search');
  // With facets, the spread of `false` adds nothing. Parameters from the URL are strings, so only
  // the text `false` turns autocorrection off; a missing parameter leaves it on.
  return {
    ...query,
    ...(!hasFacets(services) && offerSources(services, params.tags, ['on_sale', 'has_coupon'])),
    search_provider: searchProvider(services),
    secondary_results: services.config.enableTLSearch,
    allow_autocorrect: params.allow_autocorrect !== 'false',
  };
}

/** Separates primary results from related products. */
function splitResults({ config, get }: Services, reply?: SearchReply) {
  // Also runs before there is a reply, when both arguments are `undefined`.
  const { items, placements } = mergePlacements(reply?.placements, reply?.items);
  // Without `enableTLSearch`, every product is primary and `secondary` stays empty.
  const isPrimary = (product: StoreProduct) =>
    !config.enableTLSearch || Boolean(get(SearchService).isPrimaryResult(product));
  return {
    placements,
    items,
    primary: items.filter(isPrimary),
    secondary: items.filter((product) => !isPrimary(product)),
  };
}

/** Fetches the products for the search parameters of the URL. */
export function useSearchResults(params: RawParams) {
  const services = useServices();
  const { list: reply, failed } = useFetchedList(
    () => {
      const headers = { 'X-Snr-Id': services.get(SearchService).getSnrid() };
      return fetchPage<SearchReply>(services, ['store_products'], searchQuery(services, params), headers);
    },
    (found) => logResults(services, found, params),
  );

  // Keeps the same arrays between renders until another reply arrives, so the split is not
  // repeated.
  const results = useMemo(() => ({ reply, ...splitResults(services, reply) }), [reply, services]);
  return { ...results, failed };
}

function logResults(services: Services, reply: SearchReply, params: RawParams) {
  const { analytics, catalogCategoriesService, config, productsService } = services;
  const searchService = services.get(SearchService);
  // Splits the reply again, because this callback gets the plain reply and not the memoized result
  // of the hook.
  const { items, primary, secondary } = splitResults(services, reply);
  const term = params.search_term ?? '';
  const page = getPage(params);
  const query = searchQuery(services, params);
  // Derived from the query that was sent, with category ids translated to names where the category
  // is known.
  const filters = reportedFilters(query, (id) => catalogCategoriesService.categoryFromId(String(id))?.name);
  // Products of placements come first, followed by the reply's own items. The reported count
  // therefore includes both.
  const details = analytics.getProductListAnalytics([...placementProducts(reply), ...reply.items]);

  reportPlacements(services, reply, { location: 'search', route: PLACEMENT_ROUTE });
  analytics.logEvent('search results', 'search', term, details.length);
  // `total_results` is the server's total over all pages, whereas `search_results_count` covers
  // the products in this reply.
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
    num_secondary_results: secondary.length,
  });
  analytics.logSearch({ results: externalIds(items), term });
  analytics.logCriteoStoreProducts({
    items: externalIds(items),
    keyword: term,
    page_number: page,
    filterParams: filters,
  });
  // Not awaited, since nothing here depends on the result.
  void productsService.getBeacon(reply.onLoadBeacon);
}
