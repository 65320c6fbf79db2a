import type { Services } from '../../shell/services';
import { handOffToHostedPage, type OneCartAction } from './handOff';

/** Pages that list orders. */
const WITH_ORDERS = ['main.home', 'main.account.orderHistory'];

/** The maker's own pages for the checkout, orders and the end of a session. */
export class OneCartService {
  constructor(private readonly services: Services) {}

  /** The checkout has the cart as the server has it. */
  async openCheckout() {
    this.services.analytics.sendWaiting();
    const { location, auth_token } = await this.services.authModule.api.auth.getOneCartCheckoutRedirect();
    await this.redirectToPBT(location, auth_token, 'checkout');
  }

  /** The app comes back to this page, and then what may have changed there is fetched. A browser is about to leave it. */
  async redirectToPBT(
    location: string,
    token = '',
    action: OneCartAction = 'checkout',
    method: 'POST' | 'GET' = 'POST',
  ): Promise<unknown> {
    const handOff = handOffToHostedPage(this.services, location, token, { action, method });
    this.services.rootScope.broadcast('sideCart', 'close');
    const result = await handOff;
    if (action !== 'logout' && this.services.mobileService.isMobileApp()) await this.catchUp();
    return result;
  }

  /** The order may have been placed meanwhile, and the time for it used. */
  async catchUp() {
    const { addressList, reservationService, rootScope, router } = this.services;
    addressList.fetchAddresses().catch(() => {});
    reservationService.fetch().catch(() => {});
    void rootScope.loadDuring(new Promise<void>((resolve) => rootScope.broadcast('cartRefresh', resolve)));
    const { current, transition } = router.globals;
    // Another page on its way comes with all that is new. That of an order would lead to the maker's once more.
    const isStaying = !transition || transition.to() === current;
    if (isStaying && WITH_ORDERS.includes(current.name ?? '')) rootScope.reloadState({}, true).catch(() => {});
  }
}
