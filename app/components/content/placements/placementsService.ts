import type { RawParams } from '@uirouter/react';
import { placementRecord } from '../../../analytics/service/impressions';
import type { Query } from '../../../platform/http/path';
import { ContextCache } from '../../../platform/session/contextCache';
import type { Id } from '../../../shared/records/common';
import type { Placement } from '../../../shared/records/placement';
import { hasPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';
import * as api from './placementsApi';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The header banners were fetched. Listeners may add banners by mutating the array. */
    'headerBanners:fetch': [banners: Placement[]];
    /** The header banners have to be fetched again. */
    'headerBanners:outdated': [];
  }
}

type CachedSlot =
  'catalog_banners' | 'catalog_collections' | 'external_pages' | 'featured_department' | 'shop_collections';

const noPlacements = (): Placement[] => [];

/** Fetches the retailer's content for the slots of the pages, and handles clicks on it. */
export class PlacementsService {
  private readonly cache: ContextCache<Partial<Record<CachedSlot, Promise<Placement[]>>>>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, () => ({}));
  }

  getHeroContent(isMobile: boolean) {
    return this.fetch(isMobile ? 'mobile_homepage_hero' : 'homepage_hero');
  }

  getBannerContent() {
    return this.fetch('homepage_banners');
  }

  getOrderConfirmationPlacement(isMobile: boolean) {
    return this.fetch(isMobile ? 'mobile_order_confirmation' : 'order_confirmation');
  }

  getHomePageCollections() {
    return this.fetch('homepage_collections', { isContent: true });
  }

  /** Collections that have their own page. Rejects if the request fails. */
  getShopCollections() {
    return this.requestOnce('shop_collections');
  }

  /** Returns the URL of the weekly ad's PDF, or an empty string if there is none. Rejects if the request fails. */
  async getFlyerPdf(query: Query) {
    const [flyer] = await this.request('flyer_pdf', { query });
    return flyer?.target?.url ?? '';
  }

  getCatalogBanners() {
    return this.requestOnce('catalog_banners').catch(noPlacements);
  }

  getCatalogCollections() {
    return this.requestOnce('catalog_collections').catch(noPlacements);
  }

  getFeaturedDepartments() {
    return this.requestOnce('featured_department').catch(noPlacements);
  }

  /** Pages of other sites that are embedded in the shop. */
  getExternalPages() {
    return this.requestOnce('external_pages').catch(noPlacements);
  }

  async getHeaderBanners(): Promise<Placement[]> {
    const { mobileService, rootScope } = this.services;
    const banners = await this.fetch(mobileService.isMobile ? 'mobile_header_banner' : 'header_banner');
    try {
      rootScope.broadcast('headerBanners:fetch', banners);
      return banners;
    } catch {
      return [];
    }
  }

  /** Returns a department that consists of collections. `collectionList` replaces these collections. */
  async getFeaturedDepartmentById(id: Id, collectionList?: Id[]): Promise<Placement | undefined> {
    try {
      const { item } = await api.fetchFeaturedDepartment(this.services, id);
      if (!collectionList) return item;
      return item.target && { ...item, target: { ...item.target, collection_list: collectionList } };
    } catch {
      return undefined;
    }
  }

  /** Parses ids from a URL parameter in JSON format: "[12,34]". */
  getURLPassedCollectionsList({ collections }: RawParams): Id[] {
    try {
      const list: unknown = JSON.parse(String(collections));
      return Array.isArray(list) ? list : [];
    } catch {
      return [];
    }
  }

  logPromotedPlacement(placement: Placement, location: string, position?: number) {
    const { analytics, canvas } = this.services;
    const { id, route } = placement;
    canvas.logInteraction(placement);
    analytics.logEvent(`${location} placement`, 'click');
    analytics.setActivePlacementImpressionToStore(route);
    if (!id) return;
    analytics.logSegmentEvent('store.click_promoted_placement', {
      ...analytics.getActivePlacementImpression(),
      ...placementRecord(placement, position),
    });
  }

  /** For image placements that are buttons instead of links. */
  handleImagePlacementClick(placement: Placement, location: string, position?: number) {
    this.logPromotedPlacement(placement, location, position);
    const { collectionModal, getHistory } = this.services;
    const { url, openIn, product, offer, collection } = placement.target ?? {};
    if (url) this.openUrl(url, openIn);
    else if (product) getHistory().push(`/product/${product.id}`);
    else if (offer) getHistory().push(`/offers/${offer.id}`);
    else if (collection) collectionModal.open(['collections', collection.id]);
  }

  private openUrl(url: string, openIn?: 'new_tab') {
    const { mobileService, utilService, videoModalService } = this.services;
    if (!isSafeUrl(url)) return;
    if (videoModalService.isVideoURL(url)) videoModalService.open(url);
    else if (utilService.isLinkInternal(url)) utilService.openInternalUrl(url);
    // The phone app must not navigate away from the shop. It handles `window.open` itself.
    else if (openIn === 'new_tab' || mobileService.isMobileApp()) window.open(url, '_blank', 'noopener');
    else window.location.assign(url);
  }

  /** Resolves to an empty array if the request fails. */
  private fetch(slot: string, options?: api.SlotOptions) {
    return this.request(slot, options).catch(noPlacements);
  }

  /** Caches the placements. A rejection is not cached. */
  private requestOnce(slot: CachedSlot) {
    const { current } = this.cache;
    current[slot] ??= this.request(slot).catch((failure) => {
      delete current[slot];
      throw failure;
    });
    return current[slot];
  }

  private async request(slot: string, options?: api.SlotOptions): Promise<Placement[]> {
    const { items } = await api.fetchSlot(this.services, slot, options);
    return items
      .filter(({ target }) => !target?.offer || hasPage(this.services, `/offers/${target.offer.id}`))
      .map((placement) => ({ ...placement, route: slot }));
  }
}
