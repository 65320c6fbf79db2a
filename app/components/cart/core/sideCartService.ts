import { hasPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    sideCart: [action: 'open' | 'close'];
  }
}

/** Opens and closes the panel with the cart. */
export class SideCartService {
  /** Props for what lies over the page beside the open panel: a press on it closes the panel. */
  readonly overlay = { onClick: () => this.closeSideCart() };

  constructor(private readonly services: Services) {}

  openSideCart() {
    this.services.rootScope.isSideCartOpen = true;
  }

  closeSideCart() {
    this.services.rootScope.isSideCartOpen = false;
  }

  /** Where the cart button leads. */
  goToNextStep() {
    const { auth, config, router } = this.services;
    const list = 'main.inStoreList.review';
    if (auth.getContext().intent === 'instore' && hasPage(this.services, list)) void router.stateService.go(list);
    // On the next turn, or the press that opens the panel would close it.
    else if (config.oneCart.enabled) setTimeout(() => this.openSideCart());
    else void router.stateService.go('main.checkout.cart');
  }
}
