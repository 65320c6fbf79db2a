import type { UIRouterReact } from '@uirouter/react';

/**
 * True for http(s) URLs and paths of the shop. Guards URLs from data: a `javascript:` URL would run in the shop's page.
 */
export const isSafeUrl = (url: string | null | undefined) => hasAllowedScheme(['http:', 'https:'], url);

/** Like `isSafeUrl`, but also allows `tel:` and `mailto:`. */
export const isSafeLinkUrl = (url: string | null | undefined) =>
  hasAllowedScheme(['http:', 'https:', 'tel:', 'mailto:'], url);

/** Relative URLs are allowed, and the scheme of the page itself, which is a custom one in the phone app. */
function hasAllowedScheme(schemes: string[], url: string | null | undefined) {
  if (!url || !URL.canParse(url, 'https://shop')) return false;
  return [...schemes, window.location.protocol].includes(new URL(url, 'https://shop').protocol);
}

/** Query parameters with credentials, which must not leave the page. */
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
  // Together these two authorize an order with an approved payment.
  'paymentId',
  'PayerID',
];

/** Removes the query parameters and leaves the rest of the URL as it is, including its encoding. */
export function removeQueryParams(url: string, names: readonly string[]) {
  const isKept = (param: string) => !names.includes([...new URLSearchParams(param).keys()][0] ?? '');
  return url.replace(/\?([^#]*)/g, (_, query: string) => {
    const remaining = query.split('&').filter(isKept);
    return remaining.length ? `?${remaining.join('&')}` : '';
  });
}

/** Removes credentials. Required for every URL that is sent, logged or stored. */
export const redactUrl = (url: string) => removeQueryParams(url, SECRET_PARAMS);

/** Like `redactUrl`, for the parameters of a state. */
export const redactParams = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([name]) => !SECRET_PARAMS.includes(name)));

/** Replaces the URL in the address bar without a transition. */
export function replaceUrl({ locationConfig, urlRouter, urlService }: UIRouterReact, href: string) {
  // With hash URLs, as in the phone app, `stateService.href` starts with "#".
  const url = href.replace(/^#/, '');
  if (url === urlService.url()) return;
  window.history.replaceState(window.history.state, '', locationConfig.html5Mode() ? url : `#${url}`);
  urlRouter.update(true);
}
