import type { Services } from '../../../shell/services';
import { handOffToHostedPage, type OneCartAction } from './handOff';

const KINDS: Record<string, string | undefined> = { js: 'script', css: 'style' };

/** The maker's own pages for the checkout, orders and the end of a session. */
export class OneCartService {
  constructor(private readonly services: Services) {}

  /** A browser leaves the page; the app comes back to it, and then what may have changed there is fetched. */
  async redirectToPBT(
    location: string,
    token = '',
    action: OneCartAction = 'checkout',
    method: 'POST' | 'GET' = 'POST',
  ): Promise<unknown> {
    const handOff = handOffToHostedPage(this.services, location, token, { action, method });
    this.services.rootScope.broadcast('sideCart', 'close');
    const result = await handOff;
    if (action !== 'logout') await this.catchUp();
    return result;
  }

  /** The order may have been placed meanwhile. */
  async catchUp() {
    const { addressList, rootScope } = this.services;
    rootScope.isAppLoading = true;
    addressList.fetchAddresses().catch(() => {});
    rootScope.broadcast('cartRefresh', () => {
      rootScope.isAppLoading = false;
    });
  }

  /** Has the browser fetch the files of the hosted checkout beforehand. */
  async preloadOneCartCheckoutBundle() {
    const { errorReporting, httpRequest } = this.services;
    try {
      const { assetPaths } = await httpRequest<{ assetPaths: string[] | Record<string, string> }>('GET', [
        'trellisco',
        'checkout',
        'app_bundle',
      ]);
      const links = Object.values(assetPaths).flatMap((href) => {
        const as = KINDS[href.split('.').at(-1) ?? ''];
        return as ? Object.assign(document.createElement('link'), { rel: 'preload', href, as }) : [];
      });
      document.head.append(...links);
    } catch (failure) {
      errorReporting.captureException(failure);
    }
  }
}
