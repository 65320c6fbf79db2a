import { observable } from 'mobx';
import { KeptHere } from '../../../platform/session/place';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { Services } from '../../../shell/services';
import { type FlyerData, FlyerPreviewService } from '../../content/flyer/flyerPreviewService';
import { fetchCategories } from '../../content/flyer/flyersApi';
import { texts } from './texts';

/** Which weekly ad is asked for: that of a day, or one by its token; the current one without either. */
export type FlyerPreviewParams = { preview_timestamp?: string; preview_token?: string | null };

interface FlyerPdfHrefs {
  current: string;
  /** In the order of the previews. */
  previews: string[];
}

interface FlyerFacts {
  /** The addresses that have arrived last. */
  pdfHrefs?: FlyerPdfHrefs;
  categories?: { of: string; entries: Promise<ShopNavItem[]> };
  pdfs?: { of: string; hrefs: Promise<FlyerPdfHrefs> };
}

const startEmpty = (): FlyerFacts =>
  observable({ pdfHrefs: undefined, categories: undefined, pdfs: undefined }, {}, { deep: false });

/** The categories of the weekly ad, and where its printed form lies. */
export class FlyerCategoriesAndPdfsService {
  private readonly kept: KeptHere<FlyerFacts>;

  constructor(private readonly services: Services) {
    this.kept = new KeptHere(services, startEmpty);
  }

  get pdfHrefs() {
    return this.kept.here.pdfHrefs;
  }

  fetchFlyerCategories(params: FlyerPreviewParams = {}, force = false): Promise<ShopNavItem[]> {
    const { here } = this.kept;
    const { current } = this.services.get(FlyerPreviewService).getFlyerData();
    const of = JSON.stringify([params, current?.start_date]);
    if (force || here.categories?.of !== of) {
      const entries = this.requestCategories(params);
      here.categories = { of, entries };
      entries.catch(() => {
        if (here.categories?.entries === entries) here.categories = undefined;
      });
    }
    return here.categories.entries;
  }

  fetchFlyerPdfHrefs(flyerData: FlyerData, previewTimestamp?: string, force = false): Promise<FlyerPdfHrefs> {
    const { here } = this.kept;
    const of = JSON.stringify([flyerData, previewTimestamp]);
    if (force || here.pdfs?.of !== of) {
      const hrefs = this.requestPdfHrefs(flyerData, previewTimestamp);
      here.pdfs = { of, hrefs };
      hrefs.then((found) => {
        if (here.pdfs?.hrefs === hrefs) here.pdfHrefs = found;
      });
    }
    return here.pdfs.hrefs;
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
