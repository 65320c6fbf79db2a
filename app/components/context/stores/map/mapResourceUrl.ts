const SERVICE_URL = /^mapbox:\/\/(?:(fonts|sprites)\/)?(.+)$/;

/**
 * Resolves the `mapbox:` URLs of the map style (fonts, sprites, tiles) to URLs of the map service. Adds the access
 * token, but only for that host.
 */
export function getMapResourceUrl(url: string, host: string, token: string) {
  const [, kind, path = ''] = SERVICE_URL.exec(url) ?? [];
  const full = !path
    ? url
    : kind === 'fonts'
      ? `${host}/fonts/v1/${path}`
      : kind === 'sprites'
        ? `${host}/styles/v1/${path.replace(/(@2x)?\.\w+$/, '/sprite$&')}`
        : `${host}/v4/${path}.json?secure`;
  if (!token || !full.startsWith(`${host}/`) || full.includes('access_token=')) return full;
  return `${full}${full.includes('?') ? '&' : '?'}access_token=${encodeURIComponent(token)}`;
}
