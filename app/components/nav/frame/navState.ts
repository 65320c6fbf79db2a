import { makeAutoObservable } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';

const CLOSED_BANNERS_KEY = 'acknowledgedHeaderBanners';
export const HAD_BANNERS_KEY = 'hadHeaderBanners';

/** The present header's announcements, and the header of the retailer's web site. It lives as long as the navigation stands. */
export class NavState {
  /** The header of the retailer's web site, as markup. */
  dotComHeader = '';
  dotComHeaderIsLoading = false;
  headerSyncError = false;
  /** The banners are on their way: their row is there already, unless the last page had none. */
  reservesBannerSpace: boolean;
  private fetchedBanners: Placement[] = [];
  private latestRequest: Promise<Placement[]> | undefined;

  constructor(private readonly services: Services) {
    const { config, rootScope } = services;
    this.reservesBannerSpace =
      !config.react.enableHeaderBanner && !rootScope.headerBanners.length && expectsBanners(services);
    makeAutoObservable(this, {}, { deep: false });
  }

  /** The page makes room for them, so they stand where it sees them. */
  get headerBanners() {
    return this.services.rootScope.headerBanners;
  }

  get hasSiteHeader() {
    return this.services.config.dotComModule.enableHeaderFooterSync && !this.headerSyncError;
  }

  async fetchBanners() {
    const request = this.services.placementsService.getHeaderBanners();
    this.latestRequest = request;
    const banners = await request;
    // They may be those of the store before.
    if (request !== this.latestRequest) return;
    this.fetchedBanners = banners.map((banner) => resolveBannerUrl(banner, this.services));
    this.updateBanners();
  }

  /** Without it the bars have a header of their own. */
  async fetchHeader() {
    const { config, headerFooterSyncService } = this.services;
    if (!config.dotComModule.enableHeaderFooterSync) return;
    this.dotComHeaderIsLoading = true;
    try {
      this.dotComHeader = await headerFooterSyncService.fetchHeader();
      this.headerSyncError = false;
    } catch {
      this.headerSyncError = true;
    }
    this.dotComHeaderIsLoading = false;
  }

  hasShowableBanners() {
    return !this.services.config.react.enableHeaderBanner && this.headerBanners.some(hasBannerContent);
  }

  /** Takes the banner away, on later visits too, unless it isn't to be kept in mind. */
  acknowledgeHeaderBanner({ id }: Placement, persist = true) {
    if (!persist) return;
    this.services.legacyStorage.setItem(CLOSED_BANNERS_KEY, [...this.getClosedBanners(), id]);
    this.updateBanners();
  }

  private getClosedBanners() {
    return this.services.legacyStorage.getItem<Placement['id'][]>(CLOSED_BANNERS_KEY) ?? [];
  }

  private updateBanners() {
    const { config, legacyStorage, rootScope } = this.services;
    const closed = this.getClosedBanners();
    rootScope.headerBanners = this.fetchedBanners.filter(({ id }) => !closed.includes(id));
    this.reservesBannerSpace = false;
    // The newer announcements keep it themselves.
    if (!config.react.enableHeaderBanner) legacyStorage.setItem(HAD_BANNERS_KEY, this.hasShowableBanners());
  }
}

/** Room is kept for announcements that are on their way, unless the last page had none. */
export const expectsBanners = ({ legacyStorage }: Services) => legacyStorage.getItem(HAD_BANNERS_KEY) !== false;

export const hasBannerContent = ({ media }: Placement) => Boolean(media?.text || media?.image);

/** A banner for a collection leads to the collection's page. */
export function resolveBannerUrl(banner: Placement, { router }: Services): Placement {
  const { collection, type } = banner.target ?? {};
  if (type !== 'collection') return banner;
  const url = router.stateService.href('main.shop.collection', { collection_id: collection?.id }) ?? undefined;
  return { ...banner, target: { ...banner.target, url } };
}
