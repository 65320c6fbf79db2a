import type { UIRouterReact } from '@uirouter/react';

/** Query members that let whoever reads them act as the shopper. */
const SECRETS = [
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
];

/** The address without the given members of its query; the rest stays as it is written. */
export function withoutParams(address: string, names: readonly string[]) {
  const isKept = (member: string) => !names.includes([...new URLSearchParams(member).keys()][0] ?? '');
  return address.replace(/\?([^#]*)/g, (_, query: string) => {
    const kept = query.split('&').filter(isKept);
    return kept.length ? `?${kept.join('&')}` : '';
  });
}

/** Every address that leaves the page, or is written down, goes through here. */
export const withoutSecrets = (address: string) => withoutParams(address, SECRETS);

/** The same for what a page has read from its address. */
export const withoutSecretParams = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([name]) => !SECRETS.includes(name)));

/** Puts an address of the shop in place of the one that shows, without a change of page. */
export function showAddress({ locationConfig, urlRouter, urlService }: UIRouterReact, address: string) {
  if (address === urlService.url()) return;
  window.history.replaceState(window.history.state, '', locationConfig.html5Mode() ? address : `#${address}`);
  urlRouter.update(true);
}
