import type { Services } from '../../shell/services';
import { AuthApi } from './authApi';
import { handOffToHostedPage, type OneCartAction } from './handOff';

const ORDER_LIST_STATES = ['main.home', 'main.account.orderHistory'];

/** Opens pages of the hosted checkout: checkout, orders and logout. */
export class OneCartService {
  constructor(private readonly services: Services) {}

  async openCheckout() {
    this.services.analytics.flush();
    const { location, auth_token } = await this.services.get(AuthApi).getOneCartCheckoutRedirect();
    await this.redirectToPBT(location, auth_token, 'checkout');
  }

  /** In the phone app the page opens on top and this resolves after it was closed. A browser unloads the storefront. */
  async redirectToPBT(
    location: string,
    token = '',
    action: OneCartAction = 'checkout',
    method: 'POST' | 'GET' = 'POST',
  ): Promise<unknown> {
    const handOff = handOffToHostedPage(this.services, location, token, { action, method });
    this.services.rootScope.broadcast('sideCart', 'close');
    const result = await handOff;
    if (action !== 'logout' && this.services.mobileService.isMobileApp()) await this.refreshAfterReturn();
    return result;
  }

  /** Re-fetches what the hosted page may have changed: addresses, reservation, cart and orders. */
  async refreshAfterReturn() {
    const { addressList, reservationService, rootScope, router } = this.services;
    addressList.fetchAddresses().catch(() => {});
    reservationService.fetch().catch(() => {});
    void rootScope.withLoadingBar(new Promise<void>((resolve) => rootScope.broadcast('cartRefresh', resolve)));
    const { current, transition } = router.globals;
    // A pending navigation fetches new data anyway. Reloading it could open the hosted page of an order a second time.
    const isStaying = !transition || transition.to() === current;
    if (isStaying && ORDER_LIST_STATES.includes(current.name ?? '')) rootScope.reloadState({}, true).catch(() => {});
  }
}
