/** The page of the shop that an address means, whatever host it names: what stands after "#/", or else its path. */
export function shopRoute({ hash, pathname, search }: Pick<URL, 'hash' | 'pathname' | 'search'>) {
  const route = /^#[/?]/.test(hash) ? hash.slice(1) : pathname + search;
  // Two slashes at the start would name another host.
  return `/${route.replace(/^\/+/, '')}`;
}
