const SERVICE_URL = /^mapbox:\/\/(?:(fonts|sprites)\/)?(.+)$/;

/**
 * Where a part of the map is fetched from: its style names fonts, pictures and tiles by short addresses of the service's
 * own. Nobody but the service is given the token.
 */
export function getMapResourceUrl(address: string, host: string, token: string) {
  const [, kind, path = ''] = SERVICE_URL.exec(address) ?? [];
  const full = !path
    ? address
    : kind === 'fonts'
      ? `${host}/fonts/v1/${path}`
      : kind === 'sprites'
        ? `${host}/styles/v1/${path.replace(/(@2x)?\.\w+$/, '/sprite$&')}`
        : `${host}/v4/${path}.json?secure`;
  if (!token || !full.startsWith(`${host}/`) || full.includes('access_token=')) return full;
  return `${full}${full.includes('?') ? '&' : '?'}access_token=${encodeURIComponent(token)}`;
}
