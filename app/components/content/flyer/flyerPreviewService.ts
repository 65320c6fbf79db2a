import { makeAutoObservable, observable } from 'mobx';
import { ContextCache } from '../../../platform/session/contextCache';
import type { Services } from '../../../shell/services';
import { fetchFlyers } from './flyersApi';

/** Analytics name of a click on the PDF link. */
export const GA_FLYER_CLICK = 'current weekly flyer PDF';

/** A weekly ad. */
export interface Flyer {
  start_date: string;
  end_date: string;
  /** Identifies the ad of a future week. */
  preview_token?: string;
  /** URL of the PDF. Added by the pages of the weekly ad. */
  pdfHref?: string;
}

export interface FlyerData {
  current: Flyer | null;
  previews: Flyer[];
}

const NO_FLYERS: FlyerData = { current: null, previews: [] };
/** In milliseconds. Limited because tabs and the phone app may stay open until the next week. */
const CACHE_DURATION = 3_600_000;

interface StoreFlyers {
  data: FlyerData;
  /** Token of the selected preview. Without it the current ad is selected. */
  previewToken?: string | null;
  request?: Promise<FlyerData>;
  expiresAt: number;
}

const createStoreFlyers = (): StoreFlyers =>
  observable({ data: NO_FLYERS, previewToken: undefined, request: undefined, expiresAt: 0 }, {}, { deep: false });

/** The weekly ads of the current store, and the selected one. */
export class FlyerPreviewService {
  /** Shows the ad as it will be at this time. Set by a URL parameter. */
  previewTimestamp: string | undefined = undefined;
  private readonly cache: ContextCache<StoreFlyers>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, createStoreFlyers);
    makeAutoObservable(this, {}, { deep: false });
  }

  fetchFlyerData(): Promise<FlyerData> {
    const { current } = this.cache;
    if (current.request && Date.now() < current.expiresAt) return current.request;
    current.expiresAt = Date.now() + CACHE_DURATION;
    current.request = this.load(current);
    return current.request;
  }

  getFlyerData(): FlyerData {
    return this.previewTimestamp ? NO_FLYERS : this.cache.current.data;
  }

  hasPreviewFlyers(flyerData?: FlyerData | null) {
    return Boolean(flyerData?.previews.length);
  }

  /** Returns an empty string for an invalid date. */
  getPreviewTimestampDate() {
    // `Date` parses a date without time as UTC, which is the previous day in America.
    const day = new Date((this.previewTimestamp ?? '').replace(/^\d{4}-\d\d-\d\d$/, '$&T00:00'));
    if (Number.isNaN(day.valueOf())) return '';
    return `${day.getDate()} ${day.toLocaleString('en', { month: 'long' })}, ${day.getFullYear()}`;
  }

  setPreviewTimestamp(timestamp?: string) {
    this.previewTimestamp = timestamp;
  }

  getPreviewToken() {
    return this.cache.current.previewToken;
  }

  setPreviewToken(token?: string | null) {
    this.cache.current.previewToken = token;
  }

  setFirstAvailablePreviewToken(storeFlyers = this.cache.current) {
    storeFlyers.previewToken = storeFlyers.data.previews[0]?.preview_token ?? null;
  }

  /** Returns -1 for the current ad. */
  getPreviewFlyerIndexBeingViewed() {
    const { data, previewToken } = this.cache.current;
    return previewToken ? data.previews.findIndex(({ preview_token }) => preview_token === previewToken) : -1;
  }

  private async load(storeFlyers: StoreFlyers) {
    const { config } = this.services;
    const data = await fetchFlyers(this.services).then(
      ({ current, preview }) => ({ current: current ?? null, previews: preview?.preview_token ? [preview] : [] }),
      () => undefined,
    );
    if (!data) {
      // The next call retries.
      storeFlyers.expiresAt = 0;
      return storeFlyers.data;
    }
    const isFirst = storeFlyers.data === NO_FLYERS;
    const isNextWeek = !isFirst && storeFlyers.data.current?.start_date !== data.current?.start_date;
    storeFlyers.data = data;
    // The preview token was for an ad of the previous week.
    if (isNextWeek) storeFlyers.previewToken = undefined;
    if ((isFirst || isNextWeek) && config.showPreviewFlyerAsDefault) this.setFirstAvailablePreviewToken(storeFlyers);
    return data;
  }
}
