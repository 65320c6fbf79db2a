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
  const absoluteUrl = /^https?:\/\//i.test(url) ? url : `https://${url}`;
  if (isSafeUrl(absoluteUrl)) window.open(absoluteUrl, '_blank', 'noopener');
}

/** Opens shop pages without a reload. Others load in the same tab or, from the phone app, in the browser. */
function openInPlace(services: Services, url: string) {
  if (!isSafeUrl(url)) return;
  const { config, getHistory, mobileService } = services;
  const isApp = mobileService.isMobileApp();
  const { webUrl } = config.env;
  const host = isApp ? safeParseUrl(webUrl, services).host || webUrl : window.location.host;
  const parsedUrl = parseUrl(url);
  if (!parsedUrl) getHistory().push(url);
  else if (parsedUrl.host === host) getHistory().push(parsedUrl.pathname + parsedUrl.search + parsedUrl.hash);
  else window.open(url, isApp ? '_system' : '_self');
}
