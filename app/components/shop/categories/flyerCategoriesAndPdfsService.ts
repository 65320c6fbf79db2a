import { makeAutoObservable } from 'mobx';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';
import type { FlyerData } from '../../content/flyer/flyerPreviewService';
import type { ShopNavItem } from '../states/shopTree';

declare module '../../../shell/services' {
  interface Services {
    flyerCategoriesAndPdfsService: FlyerCategoriesAndPdfsService;
  }
}

/** Which weekly ad is asked for: that of a day, or one by its token; the current one without either. */
export type FlyerPreviewParams = { preview_timestamp?: string; preview_token?: string | null };

export interface FlyerPdfHrefs {
  current: string;
  /** In the order of the previews. */
  previews: string[];
}

/** The categories of the weekly ad, and where its printed form lies. */
export class FlyerCategoriesAndPdfsService {
  /** The addresses that have arrived last. */
  pdfHrefs: FlyerPdfHrefs | undefined = undefined;
  private categories: { of: string; entries: Promise<ShopNavItem[]> } | undefined = undefined;
  private pdfsOf: string | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  fetchFlyerCategories(params: FlyerPreviewParams = {}, force = false): Promise<ShopNavItem[]> {
    const of = JSON.stringify(params);
    if (force || this.categories?.of !== of) {
      const entries = this.requestCategories(params);
      this.categories = { of, entries };
      entries.catch(() => {
        if (this.categories?.entries === entries) this.clearFlyerCategories();
      });
    }
    return this.categories.entries;
  }

  async fetchFlyerPdfHrefs(flyerData: FlyerData, previewTimestamp?: string, force = false): Promise<FlyerPdfHrefs> {
    const of = JSON.stringify([flyerData, previewTimestamp]);
    if (!force && this.pdfHrefs && this.pdfsOf === of) return this.pdfHrefs;
    const [current, ...previews] = await Promise.all([
      this.requestPdfHref(previewTimestamp ? { preview_timestamp: previewTimestamp } : {}),
      ...flyerData.previews.map(({ preview_token }) => this.requestPdfHref({ preview_token })),
    ]);
    this.pdfsOf = of;
    this.pdfHrefs = { current, previews };
    return this.pdfHrefs;
  }

  clearFlyerCategories() {
    this.categories = undefined;
  }

  clearPdfHrefs() {
    this.pdfHrefs = undefined;
  }

  private async requestCategories(params: FlyerPreviewParams): Promise<ShopNavItem[]> {
    const { lang, rest, router, tagsService } = this.services;
    const { items } = await rest<ListReply<{ id: Id; name: string }>>('GET', ['flyer', 'categories'], {
      query: params,
    });
    const { preview_timestamp } = params;
    return items.map(({ id, name }) => ({
      id,
      name,
      state: 'main.shop.flyer.category',
      params: { category_id: String(id), ...(preview_timestamp && { preview_timestamp }) },
      sort: true,
      tags: tagsService.tags(),
      pageHeaderButton: {
        label: lang.templateAsString(lang.values.seeAllDealsIn, { category: name }),
        onclick: () => router.stateService.go('main.shop.category', { category_id: id, tags: 'on_sale', page: null }),
      },
    }));
  }

  private async requestPdfHref(query: FlyerPreviewParams) {
    const { items } = await this.services
      .rest<ListReply<Placement>>('GET', ['placements', 'flyer_pdf'], { query })
      .catch(() => ({ items: [] }));
    return items[0]?.target?.url ?? '';
  }
}
