import type { Transition } from '@uirouter/react';
import { useEffect } from 'react';
import type { Offer } from '../../../shared/records/offer';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';
import type { Recipe } from '../../../shared/records/recipe';
import type { Listing } from '../../../shell/config/builtin/catalogue';
import { type Services, useServices } from '../../../shell/services';
import { placementProducts } from '../../content/placements/placementLists';
import { removeJsonLdScript, setItemListJsonLd } from '../../content/seo/structuredData';
import { listQuery, pageOf } from '../../filters/filterOptions';
import type { CellItem } from '../../product/layout/CellContainer';
import { listParams, type ShopSource } from '../states/shopSource';
import { externalIds, reportedFilters, reportPlacements } from './listReports';
import { useFetchedList } from './useFetchedList';

/** One page of a list, as the server gives it. */
export type ShopList = ProductListPage<CellItem>;

interface ShopListOptions {
  src: ShopSource;
  transition: Transition;
  /** What analytics call the page… */
  label?: string;
  /** …and the pictures in its list. */
  route: string;
}

export const subsetOf = ({ endpoint }: ShopSource): Listing => (endpoint?.join('/') === 'flyer' ? 'flyer' : 'shop');

export const shopQuery = (services: Services, src: ShopSource, transition: Transition) =>
  listQuery(services, listParams(src, transition.params()), subsetOf(src));

/** The page of the list that the address asks for. */
export function useShopList(options: ShopListOptions) {
  const services = useServices();
  const { src, transition } = options;
  const list = useFetchedList(
    () =>
      src.endpoint &&
      services.http.request<ShopList>('GET', src.endpoint, {
        query: shopQuery(services, src, transition),
        quiet: [404],
      }),
    (found) => report(services, found, options),
  );

  const recipes = src.endpoint?.[0] === 'recipes' && list?.items.length ? list.items : undefined;
  useEffect(() => {
    if (!recipes) return;
    setItemListJsonLd(recipes as Recipe[]);
    return () => {
      if (services.router.globals.current.name !== 'main.recipes.details') removeJsonLdScript();
    };
  }, [recipes, services]);

  return list;
}

const productOf = (item: CellItem) =>
  ('store_product' in item && item.store_product) || ('product' in item && item.product) || (item as StoreProduct);

function report(services: Services, found: ShopList, { src, transition, label, route }: ShopListOptions) {
  const { analytics, catalogCategoriesService, productsService } = services;
  const query = shopQuery(services, src, transition);
  const page = pageOf(transition.params());
  const products = found.items.map(productOf);
  const details = analytics.getProductListAnalytics([...placementProducts(found), ...products]);
  reportPlacements(services, found, { location: 'catalog', route });
  analytics.logCriteoStoreProducts({
    items: externalIds(products),
    page_number: page,
    filterParams: reportedFilters(services, query, (id) => {
      const category = catalogCategoriesService.categoryFromId(String(id));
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
