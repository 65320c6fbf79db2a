/*
 * Loads one page of a shop list and reports it to analytics. A request can start early in
 * `prefetchList`, which stores its promise under the source object; `useShopList` takes that
 * promise or sends its own request. Once the list arrives, recipes get their JSON-LD and `logList`
 * passes the results to analytics and the source's callback. Early and late requests build their
 * query in the same way.
 */
import type { RawParams } from '@uirouter/react';
import type { Offer } from '../../../shared/records/offer';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';
import type { Listing } from '../../../shell/config/builtin/catalog';
import { type Services, useServices } from '../../../shell/services';
import { placementProducts } from '../../content/placements/placementLists';
import { setRecipeListJsonLd } from '../../content/recipes/recipeLinks';
import { getPage, listQuery } from '../../filters/filterOptions';
import { type CellItem, isRecipe } from '../../product/layout/CellContainer';
import { listParams, type ShopSource } from '../states/shopSource';
import { externalIds, reportedFilters, reportPlacements } from './listReports';
import { fetchPage } from './shopListsApi';
import { useFetchedList } from './useFetchedList';

/** One page of a list. */
export type ShopList = ProductListPage<CellItem>;

interface ShopListOptions {
  src: ShopSource;
  /** Analytics name of the page. */
  label?: string;
  /** Analytics route of its image placements. */
  route: string;
}

/**
 * Only the exact path counts: `['flyer']` gives 'flyer', while `['flyer', 5]` joins to 'flyer/5'
 * and gives 'shop', as does a source without an endpoint.
 */
export const getListing = ({ endpoint }: ShopSource): Listing => (endpoint?.join('/') === 'flyer' ? 'flyer' : 'shop');

export const getListQuery = (services: Services, src: ShopSource, params: RawParams) =>
  listQuery(services, listParams(src, params), getListing(src));

/**
 * Returns undefined without sending anything if the source has no endpoint.
 */
const requestList = (services: Services, src: ShopSource, params: RawParams) =>
  src.endpoint && fetchPage<ShopList>(services, src.endpoint, getListQuery(services, src, params));

/** List requests that were sent before the page is rendered, which takes a while on phones. */
const prefetched = new WeakMap<ShopSource, Promise<ShopList>>();

/**
 * The page must later use the same `src` object, because the WeakMap compares keys by identity.
 */
export function prefetchList(services: Services, src: ShopSource, params: RawParams) {
  const list = requestList(services, src, params);
  if (!list) return;
  prefetched.set(src, list);
  // Marks a rejection as handled while no page is waiting yet. The map keeps the original promise,
  // so the page still receives the failure.
  list.catch(() => {});
}

/** Fetches the list page for the parameters of the URL. */
export function useShopList(options: ShopListOptions) {
  const services = useServices();
  const { src } = options;

  function takeList() {
    const list = prefetched.get(src) ?? requestList(services, src, services.router.globals.params);
    // A retry or a later visit sends a new request.
    prefetched.delete(src);
    return list;
  }
  const { list, failed } = useFetchedList(takeList, (found) => {
    const recipes = found.items.filter(isRecipe);
    if (recipes.length) setRecipeListJsonLd(services, recipes);
    logList(services, found, options);
  });
  return { list, failed };
}

/**
 * Unwraps offers: `store_product` wins over `product`, and an item with neither counts as the
 * product itself.
 */
const getProduct = (item: CellItem) =>
  ('store_product' in item && item.store_product) || ('product' in item && item.product) || (item as StoreProduct);

function logList(services: Services, found: ShopList, { src, label, route }: ShopListOptions) {
  const { analytics, catalogCategoriesService, productsService, router } = services;
  const { params } = router.globals;
  const query = getListQuery(services, src, params);
  const page = getPage(params);
  // Recipes are left out here, but the callback below gets all items.
  const products = found.items.filter((item) => !isRecipe(item)).map(getProduct);
  // Placement products come before those of the list, and both are in the count of the department
  // event.
  const details = analytics.getProductListAnalytics([...placementProducts(found), ...products]);
  reportPlacements(services, found, { location: 'catalog', route });
  analytics.logCriteoStoreProducts({
    items: externalIds(products),
    page_number: page,
    filterParams: reportedFilters(query, (id) => {
      const category = catalogCategoriesService.categoryFromId(String(id));
      // Gives the names from the outermost parent down to the category itself, or undefined for an
      // unknown id.
      return category && [...category.parents, category].map(({ name }) => name);
    }),
  });
  analytics.logSegmentEvent('store.view_department', {
    products_value: label,
    products_results_count: details.length,
    products_results: details,
    products_results_page: page,
  });
  const { limit, sort, offset } = query;
  src.callback?.({
    offers: found.items as Offer[],
    offerPageMeta: { count: found.item_count, limit, sort, offset },
    offerOrigin: null,
  });
  void productsService.getBeacon(found.onLoadBeacon);
}
