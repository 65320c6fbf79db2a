import { safeParseUrl } from '../../../shared/util/functions';
import { parseUrl } from '../../../shared/util/text';
import { type Services, useServices } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';

/** Returns a function that opens a URL: by default in a new tab, with `external` false in the same one. */
export function useOpenUrl() {
  const services = useServices();
  return (url: string, external = true) => (external ? openInNewTab(url) : openInPlace(services, url));
}

function openInNewTab(url: string) {
  const address = /^https?:\/\//i.test(url) ? url : `https://${url}`;
  if (isSafeUrl(address)) window.open(address, '_blank', 'noopener');
}

/** Opens shop pages without a reload. Others load in the same tab or, from the phone app, in the browser. */
function openInPlace(services: Services, address: string) {
  if (!isSafeUrl(address)) return;
  const { config, getHistory, mobileService } = services;
  const isApp = mobileService.isMobileApp();
  const { webUrl } = config.env;
  const host = isApp ? safeParseUrl(webUrl, services).host || webUrl : window.location.host;
  const url = parseUrl(address);
  if (!url) getHistory().push(address);
  else if (url.host === host) getHistory().push(url.pathname + url.search + url.hash);
  else window.open(address, isApp ? '_system' : '_self');
}
