import { RejectType, type Transition } from '@uirouter/react';
import { ApiFailure, readApiError } from '../../platform/http/apiFailure';
import { ChunkLoadError, reloadIfOnline } from '../lazyLoading';
import { pageView } from '../page';
import type { Services } from '../services';
import { type ErrorCode, ErrorPage } from './ErrorPage';
import { MaintenancePage } from './MaintenancePage';

const LOGIN_REQUIRED = 40304;

// These pages come with the first load: where they are needed, code often can't be fetched either.

const errorState = (code: ErrorCode) => ({
  name: `main.${code}`,
  url: `/${code}`,
  ...pageView(ErrorPage, { code: () => code }),
});

/** Pages for what is missing, forbidden or out of order. */
export const errorPages = [
  errorState(404),
  errorState(403),
  errorState(503),
  { name: 'maintenance', url: '/maintenance', ...pageView(MaintenancePage) },
];

/** Leads there from a failed change of page. */
export function handleFailedTransitions({ analytics, errorInspector, maintenance, router }: Services) {
  const show = (code: ErrorCode, isAddressKept: boolean) => {
    analytics.logEvent('not found', 'backend error', String(code));
    router.stateService.go(`main.${code}`, {}, { location: !isAddressKept });
  };
  let lost: string | null = null;
  async function offerRetry(transition: Transition) {
    const { stateService } = router;
    const { name = '' } = transition.to();
    const params = transition.params();
    const { location, reload } = transition.options();
    const address = stateService.href(name, params);
    const isRepeated = address && address === lost;
    lost = transition.error().detail instanceof ChunkLoadError ? address : null;
    if (isRepeated && (await reloadIfOnline(address))) return;
    await errorInspector.showConnectionError(() => stateService.go(name, params, { location, reload }));
  }
  router.transitionService.onError({}, (transition) => {
    const { type, detail } = transition.error();
    if (type !== RejectType.ERROR || maintenance.active) return;
    const { status, error } = readApiError(detail);
    const isAnswered = status === 500 || error === LOGIN_REQUIRED;
    if (status === 404) show(404, false);
    else if (status === 503) show(503, true);
    else if (status === 403 && !isAnswered) show(403, true);
    // Who is on a page stays there; who has none yet must not be left without.
    else if (!isAnswered && !router.globals.current.name && transition.to().name !== 'main.503') show(503, true);
    if (detail instanceof ChunkLoadError || (detail instanceof ApiFailure && !status)) void offerRetry(transition);
  });
}

export function detectMaintenance({ http, maintenance }: Services) {
  http.hook('maintenance', {
    failure: ({ status, error, headers }) =>
      maintenance.check({ status, error, isInMaintenanceMode: headers.has('x-maintenance-mode') }),
  });
}
