import { makeAutoObservable, observable } from 'mobx';
import { ContextCache } from '../../../platform/session/contextCache';
import type { Services } from '../../../shell/services';
import { fetchFlyers } from './flyersApi';

/** Analytics name of a press on the link to the printed weekly ad. */
export const GA_FLYER_CLICK = 'current weekly flyer PDF';

/** A weekly ad. */
export interface Flyer {
  start_date: string;
  end_date: string;
  /** Selects an ad whose week is still to come. */
  preview_token?: string;
  /** Where the printed ad lies; the pages of the ad know it. */
  pdfHref?: string;
}

export interface FlyerData {
  current: Flyer | null;
  previews: Flyer[];
}

const NO_FLYERS: FlyerData = { current: null, previews: [] };
/** Milliseconds until the server is asked again: tabs, and the phone's app, stay open into the next week. */
const CACHE_DURATION = 3_600_000;

interface StoreFlyers {
  data: FlyerData;
  /** Of the ad that is looked at before its week; without one it is the current ad. */
  previewToken?: string | null;
  request?: Promise<FlyerData>;
  expiresAt: number;
}

const createStoreFlyers = (): StoreFlyers =>
  observable({ data: NO_FLYERS, previewToken: undefined, request: undefined, expiresAt: 0 }, {}, { deep: false });

/** The weekly ads of the shopper's store, and which of them he looks at. */
export class FlyerPreviewService {
  /** The ad is shown as it will be at that time. */
  previewTimestamp: string | undefined = undefined;
  private readonly cache: ContextCache<StoreFlyers>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, createStoreFlyers);
    makeAutoObservable(this, {}, { deep: false });
  }

  /** The server is asked once an hour. */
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

  /** Empty for what is no date. */
  getPreviewTimestampDate() {
    // A bare date would be read as midnight in Greenwich, which is the day before in America.
    const day = new Date((this.previewTimestamp ?? '').replace(/^\d{4}-\d\d-\d\d$/, '$&T00:00'));
    if (Number.isNaN(day.valueOf())) return '';
    return `${day.getDate()} ${day.toLocaleString('en', { month: 'long' })}, ${day.getFullYear()}`;
  }

  getPreviewTimestamp() {
    return this.previewTimestamp;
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

  /** -1 for the current ad. */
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
    if (!data) return storeFlyers.data;
    const isFirst = storeFlyers.data === NO_FLYERS;
    const isNextWeek = !isFirst && storeFlyers.data.current?.start_date !== data.current?.start_date;
    storeFlyers.data = data;
    // What was chosen in the week before was another ad.
    if (isNextWeek) storeFlyers.previewToken = undefined;
    if ((isFirst || isNextWeek) && config.showPreviewFlyerAsDefault) this.setFirstAvailablePreviewToken(storeFlyers);
    return data;
  }
}
