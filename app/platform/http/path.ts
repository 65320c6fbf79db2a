export type PathPart = string | number;
type QueryValue = PathPart | boolean | null | undefined | readonly (PathPart | boolean)[];
export type Query = Record<string, QueryValue>;

/** Each part is encoded once. One that would lead to another path is refused. */
export function encodePath(parts: readonly PathPart[]) {
  return parts
    .map((part) => {
      if (['', '.', '..'].includes(String(part))) throw new TypeError(`"${part}" cannot be part of a path`);
      return `/${encodeURIComponent(part)}`;
    })
    .join('');
}

/** A server record's own path. */
export const hrefPath = (href: string): PathPart[] =>
  href
    .replace(/[?#].*/, '')
    .split('/')
    .filter(Boolean)
    .map((part) => {
      try {
        return decodeURIComponent(part);
      } catch {
        return part;
      }
    });

/** Lists become one pair for each element; members without a value are left out. */
export function buildQueryString(query: Query, separator = '&') {
  return Object.entries(query)
    .flatMap(([name, value]) => [value].flat().map((one) => [name, one] as const))
    .filter(([, value]) => value !== undefined)
    .map((pair) => pair.map((text) => encodeURIComponent(String(text))).join('='))
    .join(separator);
}

/** The address with more parameters behind those that it has. */
export function addParamsToUrl(address: string, params: Query) {
  const added = buildQueryString(params);
  if (!added) return address;
  if (!URL.canParse(address)) return `${address}${address.includes('?') ? '&' : '?'}${added}`;
  const url = new URL(address);
  url.search += `${url.search && '&'}${added}`;
  return url.href;
}
