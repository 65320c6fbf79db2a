import { makeAutoObservable } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';

export const CLOSED_BANNERS_KEY = 'acknowledgedHeaderBanners';
export const HAD_BANNERS_KEY = 'hadHeaderBanners';

/** State of the default header: its banners, and the header of the retailer's web site. */
export class NavState {
  /** Markup of the header of the retailer's web site. */
  dotComHeader = '';
  dotComHeaderIsLoading = false;
  /** True while the banners are being fetched, unless the previous page had none. Avoids a layout shift. */
  reservesBannerSpace: boolean;
  private fetchedBanners: Placement[] = [];
  private latestRequest: Promise<Placement[]> | undefined;

  constructor(private readonly services: Services) {
    const { config, rootScope } = services;
    this.reservesBannerSpace =
      !config.react.enableHeaderBanner && !rootScope.headerBanners.length && expectsBanners(services);
    makeAutoObservable(this, {}, { deep: false });
  }

  /** In `rootScope`, because the page layout depends on them. */
  get headerBanners() {
    return this.services.rootScope.headerBanners;
  }

  async fetchBanners() {
    const request = this.services.placementsService.getHeaderBanners();
    this.latestRequest = request;
    const banners = await request;
    // Ignore the response for the previous store.
    if (request !== this.latestRequest) return;
    this.fetchedBanners = banners.map((banner) => resolveBannerUrl(banner, this.services));
    this.updateBanners();
  }

  async fetchHeader() {
    const { config, headerFooterSyncService } = this.services;
    if (!config.dotComModule.enableHeaderFooterSync) return;
    this.dotComHeaderIsLoading = true;
    try {
      this.dotComHeader = await headerFooterSyncService.fetchHeader();
    } catch {
      // `isSiteHeaderShown` is false now.
    }
    this.dotComHeaderIsLoading = false;
  }

  hasShowableBanners() {
    return !this.services.config.react.enableHeaderBanner && this.headerBanners.some(hasBannerContent);
  }

  /** Hides the banner on this and later visits. */
  acknowledgeHeaderBanner({ id }: Placement) {
    this.services.legacyStorage.setItem(CLOSED_BANNERS_KEY, [...this.getClosedBanners(), id]);
    this.updateBanners();
  }

  private getClosedBanners() {
    return readBannerIds(this.services.legacyStorage.getItem(CLOSED_BANNERS_KEY));
  }

  private updateBanners() {
    const { config, legacyStorage, rootScope } = this.services;
    const closed = this.getClosedBanners();
    rootScope.headerBanners = this.fetchedBanners.filter(({ id }) => !closed.includes(id));
    this.reservesBannerSpace = false;
    // Otherwise the new header banners store it.
    if (!config.react.enableHeaderBanner) legacyStorage.setItem(HAD_BANNERS_KEY, this.hasShowableBanners());
  }
}

/** True unless the previous page had no banners. */
export const expectsBanners = ({ legacyStorage }: Services) => legacyStorage.getItem(HAD_BANNERS_KEY) !== false;

/** Ignores stored values of a wrong type. */
export const readBannerIds = (stored: unknown): Placement['id'][] => (Array.isArray(stored) ? stored : []);

export const hasBannerContent = ({ media }: Placement) => Boolean(media?.text || media?.image);

/** Adds the URL to a banner whose target is a collection. */
export function resolveBannerUrl(banner: Placement, { router }: Services): Placement {
  const { collection, type } = banner.target ?? {};
  if (type !== 'collection') return banner;
  const url = router.stateService.href('main.shop.collection', { collection_id: collection?.id }) ?? undefined;
  return { ...banner, target: { ...banner.target, url } };
}
