import type { Services } from '../../../shell/services';

/** Delay in milliseconds, so that the first page loads without competing requests. */
const START_DELAY = 2000;

/** On phones, caches the offline pages after the first page has loaded. */
export function prepareForOffline(services: Services) {
  const { mobileService, rootScope } = services;
  const startCaching = () =>
    void import('./cacheForOffline').then((code) => code.cacheForOffline(services)).catch(() => {});
  rootScope.on('firstStateChangeSuccess', () => mobileService.isMobile && setTimeout(startCaching, START_DELAY));
}
