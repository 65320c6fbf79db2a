/*
 * Loads the categories and PDF URLs of the weekly ad and keeps the latest of each per context.
 * Requests are cached as promises under a key made from their parameters, so equal calls share one
 * request and a different key replaces the entry. Failures are not kept: a failed category request
 * rejects, while a failed PDF request yields an empty URL. `pdfHrefs` gives observers the latest
 * finished result without a promise.
 */
import { observable } from 'mobx';
import type { Query } from '../../../platform/http/path';
import { ContextCache } from '../../../platform/session/contextCache';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { Services } from '../../../shell/services';
import { type FlyerData, FlyerPreviewService } from '../../content/flyer/flyerPreviewService';
import { fetchCategories } from '../../content/flyer/flyersApi';
import { texts } from './texts';

/** Selects a weekly ad by date or preview token. Without either, the current one. */
export type FlyerPreviewParams = { preview_timestamp?: string; preview_token?: string | null };

interface FlyerPdfHrefs {
  current: string;
  /** Same order as `FlyerData.previews`. */
  previews: string[];
}

interface FlyerCache {
  /** URLs of the latest response. */
  pdfHrefs?: FlyerPdfHrefs;
  categories?: { key: string; entries: Promise<ShopNavItem[]> };
  pdfs?: { key: string; hrefs: Promise<FlyerPdfHrefs> };
}

/**
 * With `deep: false`, replacing a field notifies observers, but the stored objects stay as they
 * are.
 */
const createCache = (): FlyerCache =>
  observable({ pdfHrefs: undefined, categories: undefined, pdfs: undefined }, {}, { deep: false });

/** Fetches the categories of the weekly ad and the URLs of its PDF files. */
export class FlyerCategoriesAndPdfsService {
  private readonly cache: ContextCache<FlyerCache>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, createCache);
  }

  get pdfHrefs() {
    return this.cache.current.pdfHrefs;
  }

  fetchFlyerCategories(params: FlyerPreviewParams): Promise<ShopNavItem[]> {
    const { current } = this.cache;
    const flyers = this.services.get(FlyerPreviewService).getFlyerData();
    // The start date is part of the key, so the same parameters lead to a new request once another
    // weekly ad is current.
    const key = JSON.stringify([params, flyers.current?.start_date]);
    if (current.categories?.key !== key) {
      const entries = this.requestCategories(params);
      current.categories = { key, entries };
      // Handles the rejection for the cache only. Callers hold `entries` itself and still see the
      // error.
      entries.catch(() => {
        // A newer request may have taken the place of this one, and its entry must stay.
        if (current.categories?.entries === entries) current.categories = undefined;
      });
    }
    return current.categories.entries;
  }

  /** A URL is empty if there is no PDF or its request fails. The next call repeats failed requests. */
  fetchFlyerPdfHrefs(flyerData: FlyerData, previewTimestamp?: string): Promise<FlyerPdfHrefs> {
    const { current } = this.cache;
    // The whole flyer data is in the key, so a changed list of previews is requested again. A
    // missing timestamp becomes `null` in the JSON text.
    const key = JSON.stringify([flyerData, previewTimestamp]);
    if (current.pdfs?.key === key) return current.pdfs.hrefs;
    let hasFailed = false;
    // The callback turns a failure into an empty URL and remembers it, since `hrefs` itself then
    // resolves as usual.
    const hrefs = this.requestPdfHrefs(flyerData, previewTimestamp, () => {
      hasFailed = true;
      return '';
    });
    current.pdfs = { key, hrefs };
    hrefs.then((found) => {
      // Ignores the result of an outdated request, which could otherwise overwrite newer URLs.
      if (current.pdfs?.hrefs !== hrefs) return;
      current.pdfHrefs = found;
      // The URLs that were found remain in `pdfHrefs`, but without the entry the next call
      // requests all of them again.
      if (hasFailed) current.pdfs = undefined;
    });
    return hrefs;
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

  private async requestPdfHrefs(
    { previews }: FlyerData,
    preview_timestamp: string | undefined,
    handleFailure: () => string,
  ): Promise<FlyerPdfHrefs> {
    // Each request has its own `catch`, so one failure does not reject the `Promise.all` below and
    // lose the other URLs.
    const request = (query: Query) => this.services.placementsService.getFlyerPdf(query).catch(handleFailure);
    // `Promise.all` keeps the order of its input: with two previews there are three results, the
    // first for the current ad.
    const [current, ...others] = await Promise.all([
      request(preview_timestamp ? { preview_timestamp } : {}),
      ...previews.map(({ preview_token }) => request({ preview_token })),
    ]);
    return { current, previews: others };
  }
}
