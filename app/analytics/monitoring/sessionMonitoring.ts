import { datadogRum, type RumBeforeSend } from '@datadog/browser-rum-slim';
import type { ClientConfig } from '../../shell/config/config';
import { isMobileApp } from '../../shell/platformChecks';
import { redactUrl } from '../../shell/urls';
import { getServiceName, getShellInfo } from './errorReporting';

/** Masks all texts and input. */
export function startSessionMonitoring(config: ClientConfig) {
  const { datadog, env, outsideHosts, version } = config;
  const { isCapacitor, isCordova, isMobileApp: isApp } = getShellInfo();
  datadogRum.setGlobalContext({
    app: 'platform',
    partner: env.shortCode,
    release_commit: version,
    variant: env.variant,
    is_mobile_app: isApp,
    is_capacitor: isCapacitor,
    is_cordova: isCordova,
  });
  datadogRum.init({
    applicationId: datadog.rumApplicationId,
    clientToken: datadog.rumClientToken,
    env: env.mode,
    service: getServiceName(config),
    version,
    sessionSampleRate: 100,
    telemetrySampleRate: 0,
    proxy: ({ path, parameters }) => `${outsideHosts.monitoring}${path}?${parameters}`,
    defaultPrivacyLevel: 'mask',
    // The browser already measures interaction latency. Tracking each click would add to it.
    trackUserInteractions: false,
    trackLongTasks: false,
    trackAnonymousUser: false,
    beforeSend: createEventFilter(config),
  });
}

/**
 * Creates the filter for monitoring events. Drops third-party requests, because their URLs may contain card numbers or
 * addresses, removes queries from the shop's own, and drops errors, which `ErrorReporting` sends.
 */
export function createEventFilter({ env }: Pick<ClientConfig, 'env'>): RumBeforeSend {
  const getOrigin = (url: string) => new URL(url, window.location.href).origin;
  const ownOrigins = [getOrigin('/'), getOrigin(isMobileApp() ? env.mobileApiPath : env.apiPath)];
  return (event) => {
    const { view } = event;
    view.url = redactUrl(view.url);
    view.referrer = view.referrer && redactUrl(view.referrer);
    if (event.type === 'resource') {
      if (!ownOrigins.includes(getOrigin(event.resource.url))) return false;
      event.resource.url = event.resource.url.replace(/[?#].*/, '');
    }
    return event.type !== 'error';
  };
}
