/** Converts a URL of any host to a route of the storefront: the hash if it is a route, else path and query. */
export function toShopRoute({ hash, pathname, search }: Pick<URL, 'hash' | 'pathname' | 'search'>) {
  const route = /^#[/?]/.test(hash) ? hash.slice(1) : pathname + search;
  // A leading "//" would be read as a host.
  return `/${route.replace(/^\/+/, '')}`;
}
