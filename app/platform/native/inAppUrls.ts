import type { Services } from '../../shell/services';

/** Suffixes that don't change the page of a URL. */
const EMPTY_SUFFIXES = ['#', '/', '?', '#?', '#/', '/#', '/#/', '/?', '?/', '?#'];

/** Returns `undefined` for an invalid URL. The shell prefixes `data:` URLs with "http://". */
export function parseUrl(address = ''): URL | undefined {
  const text = address.replace(/^http:\/\/(?=data:)/, '');
  return URL.canParse(text) ? new URL(text) : undefined;
}

const isListed = (hosts: readonly string[], address: string) => hosts.includes(parseUrl(address)?.host ?? '');

/** True for the retailer's web sites, which open in the app. */
export const isWhitelistedUrl = ({ config }: Services, address: string) =>
  isListed(config.mobileWhitelistedDomains, address);

/** True for URLs that open in the phone's browser. */
export const isSystemBrowserUrl = ({ config }: Services, address: string) =>
  isListed(config.mobileSystemBrowserDomains, address);

export const isShopUrl = ({ config }: Services, address: URL) =>
  Boolean(address.host) && address.host === parseUrl(config.env.webUrl)?.host;

export function hasLocationUrlChanged(before?: string, after?: string) {
  if (!before || !after) return before !== after;
  const [short = '', long = ''] = [before, after]
    .map((address) =>
      (parseUrl(address.trim())?.href ?? address.trim()).replace(/^(\w+:\/\/[^/?#]+)\/(?=$|[?#])/, '$1'),
    )
    .sort((one, other) => one.length - other.length);
  return short !== long && !(long.startsWith(short) && EMPTY_SUFFIXES.includes(long.slice(short.length)));
}
