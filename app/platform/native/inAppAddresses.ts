import type { Services } from '../../shell/services';

/** What web addresses may have at their end without leading elsewhere. */
const EMPTY_ENDS = ['#', '/', '?', '#?', '#/', '/#', '/#/', '/?', '?/', '?#'];

/** As the shell reports it: it puts "http://" before addresses that hold their page themselves. */
export function readAddress(address = ''): URL | undefined {
  const text = address.replace(/^http:\/\/(?=data:)/, '');
  return URL.canParse(text) ? new URL(text) : undefined;
}

const isListed = (hosts: readonly string[], address: string) => hosts.includes(readAddress(address)?.host ?? '');

/** Pages of the retailer, which open over the app. */
export const isWhitelistedUrl = ({ config }: Services, address: string) =>
  isListed(config.mobileWhitelistedDomains, address);

/** Pages that the phone's own browser opens. */
export const isSystemBrowserUrl = ({ config }: Services, address: string) =>
  isListed(config.mobileSystemBrowserDomains, address);

export const isShopUrl = ({ config }: Services, address: URL) =>
  Boolean(address.host) && address.host === readAddress(config.env.webUrl)?.host;

export function hasLocationUrlChanged(before?: string, after?: string) {
  if (!before || !after) return before !== after;
  const [short = '', long = ''] = [before, after]
    .map((address) =>
      (readAddress(address.trim())?.href ?? address.trim()).replace(/^(\w+:\/\/[^/?#]+)\/(?=$|[?#])/, '$1'),
    )
    .sort((one, other) => one.length - other.length);
  return short !== long && !(long.startsWith(short) && EMPTY_ENDS.includes(long.slice(short.length)));
}
