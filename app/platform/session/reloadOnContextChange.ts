import { reaction } from 'mobx';
import type { Services } from '../../shell/services';
import { getContextKey } from './contextCache';
import { ContextUpdates } from './contextUpdates';

/** Pages with products and prices. Others are not reloaded: the shopper may be filling in a form or checking out. */
const PRODUCT_STATES = [
  'main.home',
  'main.shop',
  'main.search',
  'main.product',
  'main.offers',
  'main.recipes',
  'main.inStoreList',
  'lists',
];

/** In milliseconds. A context change often takes several requests and may be followed by a navigation. */
const DEBOUNCE = 100;

/** Re-enters the current page and re-fetches the department menus when shopper, store or shopping mode changes. */
export function reloadOnContextChange(services: Services) {
  const { auth, catalogCategoriesService, eComLightService, get, rootScope, router, shoppingSelectorService } =
    services;
  const { globals, stateService, transitionService } = router;
  let shownContext: string | undefined;
  let wasCatering = false;
  transitionService.onStart({}, () => {
    shownContext = getContextKey(services);
  });
  transitionService.onSuccess({}, () => {
    wasCatering = eComLightService.inEComLightMode;
  });

  const isChanging = () =>
    auth.isLoggingInDuringCheckout || shoppingSelectorService.isShowing() || get(ContextUpdates).pending > 0;
  reaction(
    () => (isChanging() ? shownContext : getContextKey(services)),
    (contextKey) => {
      if (rootScope.navigationVersion) {
        catalogCategoriesService.fetchCategories().catch(() => {});
        catalogCategoriesService.fetchFeaturedDepartments().catch(() => {});
      }
      const { includes } = globals.transition?.$to() ?? globals.$current;
      const hasProducts = PRODUCT_STATES.some((state) => includes[state]);
      if (contextKey === shownContext || !hasProducts) return;
      // Re-entering a catering page would switch back to catering after the shopper left it in another tab.
      const entersCatering = includes['main.shop.category'] || includes['main.product'];
      if (wasCatering && entersCatering && eComLightService.switchesOnCateringPages) void stateService.go('main.home');
      // The list may have fewer pages in the new context.
      else rootScope.reloadState({ page: null }, true).catch(() => {});
    },
    { delay: DEBOUNCE },
  );
}
