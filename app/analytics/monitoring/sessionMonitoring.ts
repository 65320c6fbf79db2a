import { datadogRum, type RumBeforeSend } from '@datadog/browser-rum-slim';
import { redactUrl } from '../../shell/urls';
import type { ClientConfig } from '../../shell/config/config';
import { isMobileApp } from '../../shell/platformChecks';
import { getServiceName, getShellInfo } from './errorReporting';

/** Words of pages and buttons, and what shoppers type, stay here. */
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
    // The browser itself measures how fast presses are answered; to follow each would make it slower.
    trackUserInteractions: false,
    trackLongTasks: false,
    trackAnonymousUser: false,
    beforeSend: createEventFilter(config),
  });
}

/**
 * Requests to others may have card numbers or typed addresses in their own addresses; those to the shop, in the query.
 * Errors have a service of their own, which knows what to leave out.
 */
export function createEventFilter({ env }: Pick<ClientConfig, 'env'>): RumBeforeSend {
  const getOrigin = (address: string) => new URL(address, window.location.href).origin;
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
