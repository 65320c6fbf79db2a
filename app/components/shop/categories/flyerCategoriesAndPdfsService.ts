import { makeAutoObservable } from 'mobx';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { Services } from '../../../shell/services';
import type { FlyerData } from '../../content/flyer/flyerPreviewService';
import { fetchCategories } from '../../content/flyer/flyersApi';
import { texts } from './texts';

/** Which weekly ad is asked for: that of a day, or one by its token; the current one without either. */
export type FlyerPreviewParams = { preview_timestamp?: string; preview_token?: string | null };

interface FlyerPdfHrefs {
  current: string;
  /** In the order of the previews. */
  previews: string[];
}

/** The categories of the weekly ad, and where its printed form lies. */
export class FlyerCategoriesAndPdfsService {
  /** The addresses that have arrived last. */
  pdfHrefs: FlyerPdfHrefs | undefined = undefined;
  private categories: { of: string; entries: Promise<ShopNavItem[]> } | undefined = undefined;
  private pdfs: { of: string; hrefs: Promise<FlyerPdfHrefs> } | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    services.rootScope.on('auth', (...[event]) => {
      if (event !== 'userUpdated') return;
      this.clearFlyerCategories();
      this.clearPdfHrefs();
    });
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

  fetchFlyerPdfHrefs(flyerData: FlyerData, previewTimestamp?: string, force = false): Promise<FlyerPdfHrefs> {
    const of = JSON.stringify([flyerData, previewTimestamp]);
    if (force || this.pdfs?.of !== of) {
      const hrefs = this.requestPdfHrefs(flyerData, previewTimestamp);
      this.pdfs = { of, hrefs };
      hrefs.then((found) => {
        if (this.pdfs?.hrefs === hrefs) this.pdfHrefs = found;
      });
    }
    return this.pdfs.hrefs;
  }

  clearFlyerCategories() {
    this.categories = undefined;
  }

  clearPdfHrefs() {
    this.pdfs = undefined;
    this.pdfHrefs = undefined;
  }

  private async requestCategories(params: FlyerPreviewParams): Promise<ShopNavItem[]> {
    const { lang, router, tagsService } = this.services;
    const { items } = await fetchCategories(this.services, params);
    const { preview_timestamp } = params;
    return items.map(({ id, name }) => ({
      id,
      name,
      state: 'main.shop.flyer.category',
      params: { category_id: String(id), ...(preview_timestamp && { preview_timestamp }) },
      sort: true,
      tags: tagsService.tags(),
      pageHeaderButton: {
        label: lang.templateAsString(texts.seeAllDealsIn, { category: name }),
        onclick: () => router.stateService.go('main.shop.category', { category_id: id, tags: 'on_sale', page: null }),
      },
    }));
  }

  private async requestPdfHrefs({ previews }: FlyerData, preview_timestamp?: string): Promise<FlyerPdfHrefs> {
    const { placementsService } = this.services;
    const [current, ...others] = await Promise.all([
      placementsService.getFlyerPdf(preview_timestamp ? { preview_timestamp } : {}),
      ...previews.map(({ preview_token }) => placementsService.getFlyerPdf({ preview_token })),
    ]);
    return { current, previews: others };
  }
}
