import type { Services } from '../../../shell/services';

/** Milliseconds that the first page has the connection to itself. */
const PAUSE = 2000;

/** What phones show without a connection is on them before. */
export function prepareForOffline(services: Services) {
  const { mobileService, rootScope } = services;
  const keep = () => void import('./keepForOffline').then((code) => code.keepForOffline(services)).catch(() => {});
  rootScope.on('firstStateChangeSuccess', () => mobileService.isMobile && setTimeout(keep, PAUSE));
}
