import { parseUrl } from '../../../shared/util/text';
import { isSafeUrl } from '../../../shell/urls';
import type { Services } from '../../../shell/services';

const hostOf = (origin: string) => parseUrl(origin)?.host.replace(/^www\./, '');

/** Films of two video sites play inside the shop. */
export class VideoModalService {
  constructor(private readonly services: Services) {}

  /** Plain links to films, wherever they stand in the page. */
  start() {
    document.addEventListener('click', (event) => {
      const [link] = event.composedPath();
      if (!(link instanceof HTMLAnchorElement) || link.target === '_blank') return;
      const isForThisPage = !event.defaultPrevented && !event.metaKey && !event.ctrlKey && !event.shiftKey;
      if (!isForThisPage || !this.isVideoURL(link.getAttribute('href'))) return;
      event.preventDefault();
      // Whole, also where the link leaves out the scheme.
      this.open(link.href);
    });
  }

  isVideoURL(address?: string | null) {
    const { otherVideos, shortVideos, videos } = this.services.config.outsideHosts;
    const host = hostOf(videos);
    const patterns = [
      ...(host ? ['/watch', '/embed/', '/v/', '/e/'].map((path) => host + path) : []),
      hostOf(shortVideos),
      hostOf(otherVideos),
    ];
    return patterns.some((pattern) => pattern && address?.includes(pattern));
  }

  open(address: string) {
    const player = this.playerOf(address);
    return player && this.services.modals.open(() => import('./VideoWindow'), { player }, { size: 'video' });
  }

  private playerOf(address: string) {
    const { errorReporting, config } = this.services;
    const { otherVideos, otherVideosPlayer, shortVideos, videos } = config.outsideHosts;
    const url = parseUrl(address);
    if (!url) {
      errorReporting.captureException(new TypeError(`Invalid URL: ${address}`));
      return undefined;
    }
    const film = url.searchParams.get('v');
    const id = film ? encodeURIComponent(film) : url.pathname.split('/').at(-1);
    const host = url.host.replace(/^www\./, '');
    if (host === hostOf(videos) || host === hostOf(shortVideos)) return `${videos}/embed/${id}?autoplay=1`;
    if (host === hostOf(otherVideos)) return `${otherVideosPlayer}/video/${id}?autoplay=1`;
    return isSafeUrl(address) ? address : undefined;
  }
}
