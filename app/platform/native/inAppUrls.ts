import type { Services } from '../../shell/services';

/** Suffixes that don't change the page of a URL. */
const EMPTY_SUFFIXES = ['#', '/', '?', '#?', '#/', '/#', '/#/', '/?', '?/', '?#'];

/** Returns `undefined` for an invalid URL. The shell prefixes `data:` URLs with "http://". */
export function parseUrl(url = ''): URL | undefined {
  const text = url.replace(/^http:\/\/(?=data:)/, '');
  return URL.canParse(text) ? new URL(text) : undefined;
}

const isListed = (hosts: readonly string[], url: string) => hosts.includes(parseUrl(url)?.host ?? '');

/** True for the retailer's web sites, which open in the app. */
export const isWhitelistedUrl = ({ config }: Services, url: string) => isListed(config.mobileWhitelistedDomains, url);

/** True for URLs that open in the phone's browser. */
export const isSystemBrowserUrl = ({ config }: Services, url: string) =>
  isListed(config.mobileSystemBrowserDomains, url);

export const isShopUrl = ({ config }: Services, url: URL) =>
  Boolean(url.host) && url.host === parseUrl(config.env.webUrl)?.host;

export function hasLocationUrlChanged(before?: string, after?: string) {
  if (!before || !after) return before !== after;
  const [short = '', long = ''] = [before, after]
    .map((url) => (parseUrl(url.trim())?.href ?? url.trim()).replace(/^(\w+:\/\/[^/?#]+)\/(?=$|[?#])/, '$1'))
    .sort((one, other) => one.length - other.length);
  return short !== long && !(long.startsWith(short) && EMPTY_SUFFIXES.includes(long.slice(short.length)));
}
