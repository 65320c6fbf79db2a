/*
 * Recognizes video links by their text, converts them to the address of an embedded player and
 * opens that in a dialog. A URL passes two stages: `isVideoURL` is a loose text search, and
 * `getPlayerUrl` then compares the parsed host exactly. Callers ask `isVideoURL` before `open`,
 * which itself doesn't repeat that check.
 */
import { parseUrl } from '../../../shared/util/text';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';

const getHost = (origin: string) => parseUrl(origin)?.host.replace(/^www\./, '');

/** Plays videos of two video sites in a dialog. */
export class VideoModalService {
  constructor(private readonly services: Services) {}

  /** Handles clicks on all video links of the page. */
  start() {
    document.addEventListener('click', (event) => {
      const [link] = event.composedPath();
      if (!(link instanceof HTMLAnchorElement) || link.target === '_blank') return;
      const isForThisPage = !event.defaultPrevented && !event.metaKey && !event.ctrlKey && !event.shiftKey;
      if (!isForThisPage || !this.isVideoURL(link.getAttribute('href'))) return;
      event.preventDefault();
      // `link.href` is absolute, even if the attribute has no scheme.
      this.open(link.href);
    });
  }

  isVideoURL(url?: string | null) {
    const { otherVideos, shortVideos, videos } = this.services.config.outsideHosts;
    const host = getHost(videos);
    // The main site counts only with one of these paths, the other two with any path. Sites
    // without a host yield undefined, which the check below skips.
    const patterns = [
      ...(host ? ['/watch', '/embed/', '/v/', '/e/'].map((path) => host + path) : []),
      getHost(shortVideos),
      getHost(otherVideos),
    ];
    return patterns.some((pattern) => pattern && url?.includes(pattern));
  }

  open(url: string) {
    const player = this.getPlayerUrl(url);
    // Without a usable address no dialog appears.
    if (!player) return;
    this.services.modals.open(
      () => import('./VideoDialog').then((code) => code.VideoDialog),
      { player },
      { size: 'video' },
    );
  }

  private getPlayerUrl(url: string) {
    const { errorReporting, config } = this.services;
    const { otherVideos, otherVideosPlayer, shortVideos, videos } = config.outsideHosts;
    const parsedUrl = parseUrl(url);
    if (!parsedUrl) {
      errorReporting.captureException(new TypeError(`Invalid URL: ${url}`));
      return undefined;
    }
    // `get` decodes the id, so it is encoded again for the path: "a%26b" becomes "a&b" and then
    // "a%26b". Without `v`, the last path segment is the id, as in "/embed/abc".
    const videoId = parsedUrl.searchParams.get('v');
    const id = videoId ? encodeURIComponent(videoId) : parsedUrl.pathname.split('/').at(-1);
    const host = parsedUrl.host.replace(/^www\./, '');
    if (host === getHost(videos) || host === getHost(shortVideos)) return `${videos}/embed/${id}?autoplay=1`;
    if (host === getHost(otherVideos)) return `${otherVideosPlayer}/video/${id}?autoplay=1`;
    // Reached by URLs that merely contain a configured host, such as one on a subdomain. The text
    // search also accepts "javascript:" URLs, so the scheme has to be checked here.
    return isSafeUrl(url) ? url : undefined;
  }
}
