import type { Services } from '../../../shell/services';

/** Pages that show the cart themselves, or must not be left for it. */
const PAGES_WITHOUT = ['main.sideCart', 'main.checkout', 'main.inStoreList.review', 'main.subscriptions'];

/** Without the hosted checkout phones show the cart as a page. */
export const hasSideCart = ({ config, mobileService }: Services) =>
  config.oneCart.enabled || !(config.disableSideCart || mobileService.isMobile);

/** Without the hosted checkout an empty cart has no panel. For an `observer`. */
export function shouldShowSidecart({ cartService, config, getHistory, router }: Services) {
  const { pathname } = getHistory().location;
  const isHidden = pathname !== undefined && PAGES_WITHOUT.some((name) => router.stateService.includes(name));
  return !isHidden && (config.oneCart.enabled || cartService.getItems().length > 0);
}

/** Other features open and close the panel by events. */
export function followSideCartEvents(services: Services) {
  const { appEventBus, cartService, config, rootScope, router, sideCartService } = services;
  rootScope.on('sideCart', (action) => {
    if (action === 'open' && !hasSideCart(services)) sideCartService.goToNextStep();
    else if (action === 'open') sideCartService.openSideCart();
    else if (action === 'close') sideCartService.closeSideCart();
    else console.warn(`The action ${action} is not supported by the sideCart`);
  });
  appEventBus.on('nav-side-cart-open', () => sideCartService.goToNextStep());
  rootScope.on('cartService', (...[event]) => {
    if (!config.oneCart.enabled) return;
    const isEmptied = event === 'remove' && !cartService.getItems().some(({ quantity }) => quantity > 0);
    if (isEmptied || event === 'clearConfirm' || event === 'clearCancel') sideCartService.closeSideCart();
  });
  const firstPage = router.transitionService.onSuccess({}, (transition) => {
    firstPage();
    if (!transition.params().open_sidecart) return;
    const open = () => sideCartService.openSideCart();
    (cartService.cartFetchPromise ?? Promise.resolve()).then(open, open);
  });
}
