import type { UIRouterReact } from '@uirouter/react';

/** Whether an address from data may be opened: web pages and the shop's own. A script would run in the shop's page. */
export const isSafeUrl = (address: string | null | undefined) => hasAllowedScheme(['http:', 'https:'], address);

/** The same for links, which may also lead to the phone and to a letter. */
export const isSafeLinkUrl = (address: string | null | undefined) => hasAllowedScheme(['http:', 'https:', 'tel:', 'mailto:'], address);

/** What names no scheme leads within the web. The phone app's own pages have a scheme of their shell's. */
function hasAllowedScheme(schemes: string[], address: string | null | undefined) {
  if (!address || !URL.canParse(address, 'https://shop')) return false;
  return [...schemes, window.location.protocol].includes(new URL(address, 'https://shop').protocol);
}

/** Query members that let whoever reads them act as the shopper. */
const SECRET_PARAMS = [
  'session-token',
  'resetToken',
  'pwrt',
  'token',
  'code',
  'jwt',
  'id_token',
  'access_token',
  'oauth_token',
  'oauth_verifier',
  'PaymentAccountID',
  // An approved payment: whoever has both can order with it.
  'paymentId',
  'PayerID',
];

/** The address without the given members of its query; the rest stays as it is written. */
export function removeQueryParams(address: string, names: readonly string[]) {
  const isKept = (member: string) => !names.includes([...new URLSearchParams(member).keys()][0] ?? '');
  return address.replace(/\?([^#]*)/g, (_, query: string) => {
    const kept = query.split('&').filter(isKept);
    return kept.length ? `?${kept.join('&')}` : '';
  });
}

/** Every address that leaves the page, or is written down, goes through here. */
export const redactUrl = (address: string) => removeQueryParams(address, SECRET_PARAMS);

/** The same for what a page has read from its address. */
export const redactParams = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([name]) => !SECRET_PARAMS.includes(name)));

/** Puts an address of the shop in place of the one that shows, without a change of page. */
export function replaceUrl({ locationConfig, urlRouter, urlService }: UIRouterReact, href: string) {
  // In the phone app links to pages begin with it.
  const address = href.replace(/^#/, '');
  if (address === urlService.url()) return;
  window.history.replaceState(window.history.state, '', locationConfig.html5Mode() ? address : `#${address}`);
  urlRouter.update(true);
}
