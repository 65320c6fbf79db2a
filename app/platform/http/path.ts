export type PathPart = string | number;
type QueryValue = PathPart | boolean | null | undefined | readonly (PathPart | boolean)[];
export type Query = Record<string, QueryValue>;

/** Encodes each part once. Throws for parts that would change the path: '', '.' and '..'. */
export function encodePath(parts: readonly PathPart[]) {
  return parts
    .map((part) => {
      if (['', '.', '..'].includes(String(part))) throw new TypeError(`"${part}" cannot be part of a path`);
      return `/${encodeURIComponent(part)}`;
    })
    .join('');
}

/** Splits the `href` of a server record into decoded path parts. */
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

/** Repeats the name for each element of an array; skips `undefined`. */
export function buildQueryString(query: Query) {
  return Object.entries(query)
    .flatMap(([name, value]) => [value].flat().map((element) => [name, element] as const))
    .filter(([, value]) => value !== undefined)
    .map((pair) => pair.map((text) => encodeURIComponent(String(text))).join('='))
    .join('&');
}

/** Appends parameters to the query string of an absolute URL or a path. */
export function addParamsToUrl(url: string, params: Query) {
  const added = buildQueryString(params);
  if (!added) return url;
  if (!URL.canParse(url)) return `${url}${url.includes('?') ? '&' : '?'}${added}`;
  const parsedUrl = new URL(url);
  parsedUrl.search += `${parsedUrl.search && '&'}${added}`;
  return parsedUrl.href;
}
