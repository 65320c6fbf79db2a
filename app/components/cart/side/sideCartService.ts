import type { Services } from '../../../shell/services';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    sideCart: [action: 'open' | 'close'];
  }
}

/** Pages that show the cart themselves, or must not be left for it. */
const STATES_WITHOUT_SIDE_CART = [
  'main.sideCart',
  'main.checkout',
  'main.inStoreList.review',
  'main.subscriptions',
  'main.account.orderHistory.order.edit.append',
];

/** Opens and closes the panel with the cart. */
export class SideCartService {
  /** Props for what lies over the page beside the open panel: a press on it closes the panel. */
  readonly overlay = { onClick: () => this.closeSideCart() };

  constructor(private readonly services: Services) {}

  /** Whether the page has the panel. Without the hosted checkout an empty cart has none. For an `observer`. */
  shouldShowSidecart() {
    const { cartService, config, getHistory, router } = this.services;
    // Followed, so that the answer changes with the page.
    void getHistory().location;
    const isHidden = STATES_WITHOUT_SIDE_CART.some((name) => router.stateService.includes(name));
    return !isHidden && (config.oneCart.enabled || cartService.getItems().length > 0);
  }

  openSideCart() {
    const { cartService, rootScope } = this.services;
    rootScope.isSideCartOpen = true;
    // Whoever looks at it sees what other devices have put there or ordered.
    cartService.refresh();
  }

  closeSideCart() {
    this.services.rootScope.isSideCartOpen = false;
  }

  /** Where the cart button leads. */
  goToNextStep() {
    const { auth, config, router } = this.services;
    if (auth.getContext().intent === 'instore') void router.stateService.go('main.inStoreList.review');
    // On the next turn, or the press that opens the panel would close it.
    else if (config.oneCart.enabled) setTimeout(() => this.openSideCart());
    else void router.stateService.go('main.checkout.cart');
  }
}
