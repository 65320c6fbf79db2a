/*
 * Ties the configured addresses of the membership pages to one lazy import.
 */
import type { PageGroup } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';

export function membershipRoutes({ configConstants }: Services): PageGroup[] {
  const { enabled, mainPage, profilePage } = configConstants.tlExpress;
  const addresses = [
    { name: 'main.tlExpress', url: `/${mainPage.urlName}` },
    { name: 'main.tlExpressCancel', url: `/${mainPage.urlName}/cancel` },
    { name: 'main.account.tlExpress', url: `/${profilePage.urlName}` },
  ];
  // The import runs only when this function is called. With the membership disabled, no addresses
  // are returned.
  return enabled ? [[addresses, () => import('./membershipPages')]] : [];
}
