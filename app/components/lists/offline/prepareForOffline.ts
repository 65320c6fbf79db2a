import type { Services } from '../../../shell/services';

/** Milliseconds that the first page has the connection to itself. */
const START_DELAY = 2000;

/** What phones show without a connection is on them before. */
export function prepareForOffline(services: Services) {
  const { mobileService, rootScope } = services;
  const startCaching = () => void import('./cacheForOffline').then((code) => code.cacheForOffline(services)).catch(() => {});
  rootScope.on('firstStateChangeSuccess', () => mobileService.isMobile && setTimeout(startCaching, START_DELAY));
}
