/*
 * Declares the routes for the start page, the department overview and a single category. Each
 * route resolves a `tree` for the menus and breadcrumbs, and the two list routes also resolve a
 * `src` that says which products to load, if any. On the category route, `src` and `tree` both
 * wait for the `category` resolve, which finds the record once and handles a missing one. Entering
 * the shop also starts the login check for filters in the URL.
 */
import type { RawParams, Transition } from '@uirouter/react';
import { sameId } from '../../../shared/records/common';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { withFallback } from '../../../shared/util/withFallback';
import { getResolved, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { setMetaDescription } from '../../content/seo/metaDescription';
import { hasFacets, offerSources, toList } from '../../filters/filterOptions';
import type { CatalogCategory } from '../categories/categoryTree';
import { ShopLayout } from '../home/ShopLayout';
import { WaysToShopPage } from '../home/WaysToShopPage';
import { handleMissingItem } from './handleMissingItem';
import type { ShopSource } from './shopSource';
import { combineParts, listPage, type ShopContext, shopPage } from './shopState';
import { texts } from './texts';

/**
 * An empty array or string counts as no filter, just like null or undefined.
 */
export const hasFilters = ({ tags, brand_name }: RawParams) => Boolean(tags?.length || brand_name?.length);

/** States of the start page, the departments and the categories. */
export function catalogStates(context: ShopContext) {
  const { services, entries } = context;

  /**
   * Returns the product list of a category. Departments show their subcategories instead, unless filters are selected.
   */
  function getProductSource(transition: Transition, isLeaf = false): ShopSource {
    // Without facets the brand filter is set to null here, so a brand in the URL has no effect on
    // the choice below.
    const params = {
      ...offerSources(services, transition.params().tags),
      ...(!hasFacets(services) && { brand_name: null }),
    };
    // The order of the spreads matters: `params` must come last to override the URL. With
    // `brand_name: ['x']` in the URL, no facets and no tags, the merged brand is null, so a
    // department keeps showing its subcategories.
    const isList = isLeaf || hasFilters({ ...transition.params(), ...params });
    return { endpoint: isList ? ['store_products'] : undefined, params };
  }

  return [
    {
      name: 'main.shop',
      data: { section: 'catalog' },
      // Runs when `main.shop` itself is entered, which includes entering it on the way to one of
      // its child states.
      onEnter: (transition: Transition) => requireRegistration(services, transition),
      ...combineParts([
        pageView(ShopLayout),
        shopPage(context, 'main.shop', WaysToShopPage, {
          tree: () => ({ current: entries.waysToShop, parents: [], children: waysToShop(context) }),
        }),
      ]),
    },
    {
      name: 'main.shop.categories',
      ...listPage(context, 'main.shop.categories', {
        src: getProductSource,
        // The request for featured departments starts before the categories are awaited, so both
        // run side by side. Its `catch` is attached at once, because a rejection during the wait
        // for the categories would otherwise be unhandled. Featured departments are optional here,
        // while a failure to fetch the categories rejects the tree.
        async tree() {
          const { catalogCategoriesService, tagsService } = services;
          const featured = catalogCategoriesService.fetchFeaturedDepartments().catch(() => []);
          await catalogCategoriesService.fetchCategories();
          const featuredDepartments = await withFallback(featured, []);
          return {
            current: { ...entries.departments, sort: true, tags: tagsService.filterBarTags },
            parents: [entries.waysToShop],
            children: catalogCategoriesService.visibleRootCategories(featuredDepartments),
            siblings: [],
          };
        },
      }),
    },
    {
      name: 'main.shop.category',
      ...listPage(context, 'main.shop.category', {
        async category(transition) {
          const { catalogCategoriesService } = services;
          const id: string = transition.params().category_id;
          const find = () => catalogCategoriesService.categoryFromId(id);
          // Looks in the categories already at hand first and fetches only on a miss, then repeats
          // the same lookup.
          const category = find() ?? (await catalogCategoriesService.fetchCategories().then(find));
          if (category) switchToCatering(services, category);
          else handleMissingItem(services);
          // May be undefined after a miss, so the resolves that depend on it have to cope with
          // that.
          return category;
        },
        async src(transition) {
          const category = await getResolved<CatalogCategory | undefined>(transition, 'category');
          const { categoryLeveltoShowProducts } = services.config;
          // With a threshold of 2, a level 2 category lists products and a level 1 category does
          // so only with filters. A missing category passes undefined, which turns into the
          // default `false`.
          return getProductSource(transition, category && category.level >= categoryLeveltoShowProducts);
        },
        async tree(transition) {
          const category = await getResolved<CatalogCategory | undefined>(transition, 'category');
          updateDescription(services, category);
          const { catalogCategoriesService, eComLightService } = services;
          const { inEComLightMode, eComLightCategory } = eComLightService;
          const parentEntries = inEComLightMode ? [] : [entries.waysToShop, entries.departments];
          // In this mode the configured category acts as the top of the shop: it has no shop or
          // department parents, and its siblings are left out.
          const isStartCategory = inEComLightMode && sameId(category?.id, eComLightCategory);
          return {
            current: category ?? entries.departments,
            parents: [...parentEntries, ...catalogCategoriesService.parents(category)],
            children: catalogCategoriesService.children(category),
            siblings: isStartCategory ? [] : catalogCategoriesService.siblings(category),
          };
        },
      }),
    },
  ];
}

/**
 * The departments always come first and the configured links last. The links are shallow copies,
 * so setting a field on an entry leaves the configuration alone.
 */
function waysToShop({ services: { config }, entries }: ShopContext): ShopNavItem[] {
  return [
    entries.departments,
    ...(config.tags.some(({ id }) => id === 'purchased') ? [entries.previousPurchases] : []),
    ...(config.disableWeeklyAd ? [] : [entries.weeklyAd]),
    ...(config.disableCollections ? [] : [entries.collections]),
    ...(config.disableCoupons ? [] : [entries.coupons]),
    ...config.waysToShopLinks.map((link) => ({ ...link })),
  ];
}

/**
 * Asks guests to log in if the URL contains filters that require it. If they cancel, the page reloads without these
 * filters.
 */
export function requireRegistration({ router, tagsService }: Services, transition: Transition) {
  const activeTags = toList(transition.params().tags);
  if (!activeTags.length) return;
  const request = {
    activeTags,
    allTags: tagsService.tags(),
    // Goes to the same state with the tags it is handed and resets the page number, since the old
    // page may not exist in the changed list.
    failure: (tags: string[]) => router.stateService.go(transition.to(), { tags, page: null }, { reload: true }),
  };
  // The check waits until the navigation has succeeded. The empty second handler keeps a failed or
  // superseded transition from surfacing as an unhandled rejection.
  transition.promise.then(
    () => tagsService.checkRegistrationRequired(request),
    () => {},
  );
}

/** Opening a catering category switches to catering mode. */
function switchToCatering({ auth, eComLightService }: Services, { id, parents }: CatalogCategory) {
  const { eComLightCategory: home, switchesOnCateringPages } = eComLightService;
  // The category counts if it or one of its ancestors is the configured one: with home 5, a
  // category 9 whose parents include 5 switches the mode.
  if (!switchesOnCateringPages || ![id, ...parents.map((parent) => parent.id)].some((one) => sameId(one, home))) return;
  eComLightService.setMode(true);
  // The mode is already set at this point and stays set if saving the intent fails.
  auth.setIntent('catering').catch(() => {});
}

function updateDescription({ lang }: Services, category?: CatalogCategory) {
  const { clientName, metaTagCategoryDefault } = texts;
  const values = { category: category?.name.toLowerCase() ?? '', retailer: clientName };
  setMetaDescription(lang.templateAsString(metaTagCategoryDefault, values));
}
