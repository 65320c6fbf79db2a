import { reaction } from 'mobx';
import type { Services } from '../../shell/services';
import { placeOf } from './place';

/** Pages with goods and prices. On others the shopper may be typing, or ordering. */
const SHELVES = [
  'main.home',
  'main.shop',
  'main.search',
  'main.product',
  'main.offers',
  'main.recipes',
  'main.inStoreList',
  'lists',
];

/** A change often takes several steps, and who makes it may open a page after it. */
const PAUSE = 100;

/**
 * Goods in sight are those of the place where the shopper shops: with another one the page is entered again, and the menus
 * around it get its departments.
 */
export function followPlace(services: Services) {
  const {
    auth,
    catalogCategoriesService,
    eComLightService,
    loadingModule,
    rootScope,
    router,
    shoppingSelectorService,
  } = services;
  const { globals, stateService, transitionService } = router;
  let shown: string | undefined;
  let wasCatering = false;
  transitionService.onStart({}, () => {
    shown = placeOf(services);
  });
  transitionService.onSuccess({}, () => {
    wasCatering = eComLightService.inEComLightMode;
  });

  const isChanging = () =>
    auth.isLoggingInDuringCheckout ||
    shoppingSelectorService.isShowing() ||
    loadingModule.isLoading('UPDATE_USER') ||
    loadingModule.isLoading('UPDATE_USER_CONTEXT');
  reaction(
    () => (isChanging() ? shown : placeOf(services)),
    (place) => {
      if (rootScope.navigation) {
        catalogCategoriesService.fetchCategories().catch(() => {});
        catalogCategoriesService.fetchFeaturedDepartments().catch(() => {});
      }
      const { includes } = globals.transition?.$to() ?? globals.$current;
      const hasGoods = SHELVES.some((state) => includes[state]);
      if (place === shown || !hasGoods) return;
      // Entered again, a page of catering would bring everybody back who has left that shop in another tab.
      const leadsBack = includes['main.shop.category'] || includes['main.product'];
      if (wasCatering && leadsBack && eComLightService.isEnteredByPages) void stateService.go('main.home');
      // Another store's list may have fewer pages.
      else rootScope.reloadState({ page: null }, true).catch(() => {});
    },
    { delay: PAUSE },
  );
}
