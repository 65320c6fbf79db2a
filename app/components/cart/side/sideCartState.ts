import type { Services } from '../../../shell/services';

/** True if the side cart is a panel. Without the hosted checkout, phones have a page instead. */
export const hasSideCart = ({ config, mobileService }: Services) =>
  config.oneCart.enabled || !(config.disableSideCart || mobileService.isMobile);

/** Opens and closes the side cart on events of other features. */
export function registerSideCartListeners(services: Services) {
  const { cartService, config, rootScope, router, sideCartService } = services;
  rootScope.on('sideCart', (action) => {
    if (action === 'open' && !hasSideCart(services)) sideCartService.goToNextStep();
    else if (action === 'open') sideCartService.openSideCart();
    else if (action === 'close') sideCartService.closeSideCart();
    else console.warn(`The action ${action} is not supported by the sideCart`);
  });
  rootScope.on('cartService', (...[event]) => {
    if (!config.oneCart.enabled) return;
    const isEmptied = event === 'remove' && !cartService.shownItems.some(({ quantity }) => quantity > 0);
    if (isEmptied || event === 'clearConfirm' || event === 'clearCancel') sideCartService.closeSideCart();
  });
  // Links to other pages in offers and products of the side cart.
  router.transitionService.onSuccess({}, (transition) => {
    const { custom, reload } = transition.options();
    const isOther = transition.from().name && !transition.dynamic() && !reload && !custom?.keepDialogs;
    if (config.oneCart.enabled && isOther) sideCartService.closeSideCart();
  });
  const firstPage = router.transitionService.onSuccess({}, (transition) => {
    firstPage();
    if (!transition.params().open_sidecart) return;
    const open = () => sideCartService.openSideCart();
    (cartService.cartFetchPromise ?? Promise.resolve()).then(open, open);
  });
}
