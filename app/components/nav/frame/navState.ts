import { makeAutoObservable } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';

const CLOSED_BANNERS = 'acknowledgedHeaderBanners';
export const HAD_BANNERS = 'hadHeaderBanners';

/** The present header's announcements, and the header of the retailer's web site. It lives as long as the navigation stands. */
export class NavState {
  /** The header of the retailer's web site, as markup. */
  dotComHeader = '';
  dotComHeaderIsLoading = false;
  headerSyncError = false;
  /** The banners are on their way: their row is there already, unless the last page had none. */
  keepsRoomForBanners: boolean;
  private fetchedBanners: Placement[] = [];
  private fetching: Promise<Placement[]> | undefined;

  constructor(private readonly services: Services) {
    const { config, rootScope } = services;
    this.keepsRoomForBanners =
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
    const fetching = this.services.placementsService.getHeaderBanners();
    this.fetching = fetching;
    const banners = await fetching;
    // They may be those of the store before.
    if (fetching !== this.fetching) return;
    this.fetchedBanners = banners.map((banner) => withAddress(banner, this.services));
    this.listBanners();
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
    return !this.services.config.react.enableHeaderBanner && this.headerBanners.some(isShowable);
  }

  /** Takes the banner away, on later visits too, unless it isn't to be kept in mind. */
  acknowledgeHeaderBanner({ id }: Placement, persist = true) {
    if (!persist) return;
    this.services.legacyStorage.setItem(CLOSED_BANNERS, [...this.closedBanners(), id]);
    this.listBanners();
  }

  private closedBanners() {
    return this.services.legacyStorage.getItem<Placement['id'][]>(CLOSED_BANNERS) ?? [];
  }

  private listBanners() {
    const { config, legacyStorage, rootScope } = this.services;
    const closed = this.closedBanners();
    rootScope.headerBanners = this.fetchedBanners.filter(({ id }) => !closed.includes(id));
    this.keepsRoomForBanners = false;
    // The newer announcements keep it themselves.
    if (!config.react.enableHeaderBanner) legacyStorage.setItem(HAD_BANNERS, this.hasShowableBanners());
  }
}

/** Room is kept for announcements that are on their way, unless the last page had none. */
export const expectsBanners = ({ legacyStorage }: Services) => legacyStorage.getItem(HAD_BANNERS) !== false;

export const isShowable = ({ media }: Placement) => Boolean(media?.text || media?.image);

/** A banner for a collection leads to the collection's page. */
export function withAddress(banner: Placement, { router }: Services): Placement {
  const { collection, type } = banner.target ?? {};
  if (type !== 'collection') return banner;
  const url = router.stateService.href('main.shop.collection', { collection_id: collection?.id }) ?? undefined;
  return { ...banner, target: { ...banner.target, url } };
}
