import { RejectType, type Transition } from '@uirouter/react';
import { API_ERROR_CODES, readApiError } from '../../platform/http/apiFailure';
import { ChunkLoadError, reloadIfOnline } from '../lazyLoading';
import { pageView } from '../page';
import type { Services } from '../services';
import { type ErrorCode, ErrorPage } from './ErrorPage';
import { isLost } from './errorInspector';
import { MaintenancePage } from './MaintenancePage';

// Not lazy-loaded: chunks often can't be fetched either when these pages are needed.

const errorState = (code: ErrorCode) => ({
  name: `main.${code}`,
  url: `/${code}`,
  ...pageView(ErrorPage, { code: () => code }),
});

/** States of the error pages. */
export const errorPages = [
  errorState(404),
  errorState(403),
  errorState(503),
  { name: 'maintenance', url: '/maintenance', ...pageView(MaintenancePage) },
];

/** Shows an error page, or a dialog with a retry, after a failed transition. */
export function handleFailedTransitions({ analytics, errorInspector, maintenance, offline, router }: Services) {
  const showErrorPage = (code: ErrorCode, keepsUrl: boolean) => {
    analytics.logEvent('not found', 'backend error', String(code));
    router.stateService.go(`main.${code}`, {}, { location: !keepsUrl });
  };
  let lastFailedUrl: string | null = null;
  async function offerRetry(transition: Transition) {
    const { stateService } = router;
    const { name = '' } = transition.to();
    const params = transition.params();
    const { location, reload } = transition.options();
    const url = stateService.href(name, params);
    const isRepeated = url && url === lastFailedUrl;
    lastFailedUrl = transition.error().detail instanceof ChunkLoadError ? url : null;
    if (isRepeated && (await reloadIfOnline(url))) return;
    await errorInspector.showConnectionError(() => stateService.go(name, params, { location, reload }));
  }
  router.transitionService.onError({}, (transition) => {
    const { type, detail } = transition.error();
    if (type !== RejectType.ERROR || maintenance.active) return;
    // Offline every transition leads to the offline page, which isn't cached until shortly after the first page.
    if (offline.isOffline && detail instanceof ChunkLoadError) {
      offline.keepsPage = true;
      return;
    }
    const { status, error } = readApiError(detail);
    // `guardStates` handles these.
    const isHandled = status === 500 || error === API_ERROR_CODES.PII_UNAUTHORIZED;
    if (status === 404) showErrorPage(404, false);
    else if (status === 503) showErrorPage(503, true);
    else if (status === 403 && !isHandled) showErrorPage(403, true);
    // Keeps the current page if there is one. Without one the screen would stay empty.
    else if (!isHandled && !router.globals.current.name && transition.to().name !== 'main.503')
      showErrorPage(503, true);
    if (isLost(detail) && !errorInspector.hasShown(detail)) void offerRetry(transition);
  });
}

export function detectMaintenance({ http, maintenance }: Services) {
  http.hook('maintenance', {
    failure: ({ status, error, headers }) =>
      maintenance.check({ status, error, isInMaintenanceMode: headers.has('x-maintenance-mode') }),
  });
}
