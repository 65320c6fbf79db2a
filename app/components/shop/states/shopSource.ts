import type { RawParams } from '@uirouter/react';
import type { Offer } from '../../../shared/records/offer';
import { toList } from '../../filters/filterOptions';

/** Analytics data of an offer list. */
export interface ShownOffers {
  offers: Offer[];
  offerPageMeta: object;
  offerOrigin: null;
}

/** The list endpoint of a page. */
export interface ShopSource {
  /** Path segments. Without an endpoint, the page shows the entries below it. */
  endpoint?: string[];
  /** Override the URL parameters: `null` removes a parameter, tags are added to those of the URL. */
  params?: RawParams;
  /** Called after each loaded list page. */
  callback?: (shown: ShownOffers) => void;
}

/** Returns the query parameters for the list and its facets. */
export function listParams({ params = {} }: ShopSource = {}, { tags, ...page }: RawParams): RawParams {
  return { ...page, ...params, tags: [...toList(params.tags), ...toList(tags)] };
}
