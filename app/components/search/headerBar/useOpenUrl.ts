import { safeParseUrl } from '../../../shared/util/functions';
import { parseUrl } from '../../../shared/util/text';
import { isSafeUrl } from '../../../shell/urls';
import { type Services, useServices } from '../../../shell/services';

/** Opens an address in the shop where it is one of its pages, else outside of it. */
export function useOpenUrl() {
  const services = useServices();
  return (url: string, external = true) => (external ? openInNewTab(url) : openInPlace(services, url));
}

function openInNewTab(url: string) {
  const address = /^https?:\/\//i.test(url) ? url : `https://${url}`;
  if (isSafeUrl(address)) window.open(address, '_blank', 'noopener');
}

/** Pages of others load in this window, or in the phone's browser. */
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
