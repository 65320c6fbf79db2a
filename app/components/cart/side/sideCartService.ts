import type { Services } from '../../../shell/services';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    sideCart: [action: 'open' | 'close'];
  }
}

/** Pages that show the cart themselves or must not be left for the checkout. */
const STATES_WITHOUT_SIDE_CART = [
  'main.sideCart',
  'main.checkout',
  'main.inStoreList.review',
  'main.subscriptions',
  'main.account.orderHistory.order.edit.append',
];

/** Opens and closes the side cart. */
export class SideCartService {
  /** Props of the overlay beside the open panel: a click closes the panel. */
  readonly overlay = { onClick: () => this.closeSideCart() };

  constructor(private readonly services: Services) {}

  /**
   * True if the current page has a side cart. Without the hosted checkout an empty cart has none. The calling component
   * has to be an `observer`.
   */
  shouldShowSidecart() {
    const { cartService, config, getHistory, router } = this.services;
    // Makes the result observable: it changes with the page.
    void getHistory().location;
    const isHidden = STATES_WITHOUT_SIDE_CART.some((name) => router.stateService.includes(name));
    return !isHidden && (config.oneCart.enabled || cartService.getItems().length > 0);
  }

  openSideCart() {
    const { cartService, rootScope } = this.services;
    rootScope.isSideCartOpen = true;
    // Other devices may have changed or ordered the cart.
    cartService.refresh();
  }

  closeSideCart() {
    this.services.rootScope.isSideCartOpen = false;
  }

  /** Action of the cart button. */
  goToNextStep() {
    const { auth, config, router } = this.services;
    if (auth.getContext().intent === 'instore') void router.stateService.go('main.inStoreList.review');
    // Deferred: the current click would close the panel again.
    else if (config.oneCart.enabled) setTimeout(() => this.openSideCart());
    else void router.stateService.go('main.checkout.cart');
  }
}
