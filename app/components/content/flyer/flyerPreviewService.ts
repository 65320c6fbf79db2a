import { makeAutoObservable } from 'mobx';
import type { Id } from '../../../shared/records/common';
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
const NO_STORE = 'noId';

/** The weekly ads of each store, and which of them the shopper looks at. */
export class FlyerPreviewService {
  flyerData: Record<string, FlyerData> = {};
  currentStoreId: Id = NO_STORE;
  /** Of the ad that is looked at before its week; without one it is the current ad. */
  previewToken: string | null | undefined = undefined;
  /** The ad is shown as it will be at that time. */
  previewTimestamp: string | undefined = undefined;
  private readonly fetching = new Map<Id, Promise<FlyerData>>();

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'fetching'>(this, { fetching: false }, { deep: false });
  }

  /** The server is asked once for each store. */
  fetchFlyerData(storeId?: Id | null): Promise<FlyerData> {
    const key = storeId || NO_STORE;
    this.currentStoreId = key;
    const fetching = this.fetching.get(key) ?? this.request(key);
    this.fetching.set(key, fetching);
    return fetching;
  }

  getFlyerData(): FlyerData {
    return this.previewTimestamp ? NO_FLYERS : this.storeFlyers;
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
    return this.previewToken;
  }

  setPreviewToken(token?: string | null) {
    this.previewToken = token;
  }

  setFirstAvailablePreviewToken() {
    this.previewToken = this.storeFlyers.previews[0]?.preview_token ?? null;
  }

  /** -1 for the current ad. */
  getPreviewFlyerIndexBeingViewed() {
    if (!this.previewToken) return -1;
    return this.storeFlyers.previews.findIndex(({ preview_token }) => preview_token === this.previewToken);
  }

  private get storeFlyers() {
    return this.flyerData[this.currentStoreId] ?? NO_FLYERS;
  }

  private async request(key: Id) {
    const { config } = this.services;
    const data = await fetchFlyers(this.services).then(
      ({ current, preview }) => ({ current: current ?? null, previews: preview?.preview_token ? [preview] : [] }),
      () => undefined,
    );
    this.flyerData = { ...this.flyerData, [key]: data ?? NO_FLYERS };
    if (data && config.showPreviewFlyerAsDefault) this.setFirstAvailablePreviewToken();
    return this.flyerData[key] ?? NO_FLYERS;
  }
}
