import type { Services } from '../../../shell/services';
import { isNewHeaderEnabled } from './AppHeader';

/** True if the header of the retailer's web site replaces the default one, also while it is being fetched. */
export function isSiteHeaderShown(services: Services) {
  const { config, headerFooterSyncService, mobileService } = services;
  const { forceDefaultHeaderOnMobileApp: isForcedInApp, forceDefaultHeaderOnMobileWeb: isForcedOnWeb } = config;
  const { enable, enableHeaderFooterSync } = config.dotComModule;
  const isNewHeader = isNewHeaderEnabled(services);
  // In the app, the new header respects both settings.
  const isForced = mobileService.isMobileApp() ? isForcedInApp || (isNewHeader && isForcedOnWeb) : isForcedOnWeb;
  if (mobileService.isMobile && isForced) return false;
  return enableHeaderFooterSync && (enable || !isNewHeader) && !headerFooterSyncService.isHeaderMissing;
}
