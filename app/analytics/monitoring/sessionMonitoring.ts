import { datadogRum, type RumBeforeSend } from '@datadog/browser-rum-slim';
import { withoutSecrets } from '../../shell/addresses';
import type { ClientConfig } from '../../shell/config/config';
import { serviceName, shellFacts } from './errorReporting';

/** Words of pages and buttons, and what shoppers type, stay here. */
export function openSessionMonitoring(config: ClientConfig) {
  const { datadog, env, outsideHosts, version } = config;
  const { isCapacitor, isCordova, isMobileApp } = shellFacts();
  datadogRum.init({
    applicationId: datadog.rumApplicationId,
    clientToken: datadog.rumClientToken,
    env: env.mode,
    service: serviceName(config),
    version,
    sessionSampleRate: 100,
    telemetrySampleRate: 0,
    proxy: ({ path, parameters }) => `${outsideHosts.monitoring}${path}?${parameters}`,
    defaultPrivacyLevel: 'mask',
    // The browser itself measures how fast presses are answered; to follow each would make it slower.
    trackUserInteractions: false,
    beforeSend,
  });
  datadogRum.setGlobalContext({
    app: 'platform',
    partner: env.shortCode,
    release_commit: version,
    variant: env.variant,
    is_mobile_app: isMobileApp,
    is_capacitor: isCapacitor,
    is_cordova: isCordova,
  });
}

/** Requests to others may have card numbers or typed addresses in their own addresses; those to the shop, in the query. */
export const beforeSend: RumBeforeSend = (event) => {
  const { view } = event;
  view.url = withoutSecrets(view.url);
  view.referrer = view.referrer && withoutSecrets(view.referrer);
  if (event.type === 'resource') {
    if (new URL(event.resource.url, window.location.href).origin !== window.location.origin) return false;
    event.resource.url = event.resource.url.replace(/[?#].*/, '');
  }
  if (event.type === 'error') event.error.message = withoutSecrets(event.error.message);
  return true;
};
